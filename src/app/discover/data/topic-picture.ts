import type { Entity } from 'app/api/models/entity';
import type { Topic } from './topic';

/** What was found for a topic: the pictures that it can show, and the venue that stands for it. */
export interface TopicFinding {
  topic: Topic;
  images: string[];
  venue?: Entity;
}

/** Gives each topic a picture, where possible one that no topic before it has. */
export function withPictures(findings: TopicFinding[]): Topic[] {
  const taken = new Set<string>();
  return findings.map(({ topic, images }) => {
    const image = images.find((key) => !taken.has(key)) ?? images[0] ?? null;
    if (image) taken.add(image);
    return { ...topic, image };
  });
}
