import type { Entity } from 'app/api/models/entity';
import type { Topic } from './topic';

/** What was found for a topic: the pictures that it can show, and the venue that stands for it. */
export interface TopicFinding {
  topic: Topic;
  images: string[];
  venue?: Entity;
}

/** Each topic keeps the picture that it has shown; others get one that no other topic has, as long as there are any. */
export function withPictures(findings: TopicFinding[], shown: Topic[] = []): Topic[] {
  const kept = findings.map(({ topic, images }) => {
    const before = shown.find(({ id }) => id === topic.id)?.image;
    return images.find((key) => key === before);
  });
  const taken = new Set(kept);
  return findings.map(({ topic, images }, place) => {
    const image = kept[place] ?? images.find((key) => !taken.has(key)) ?? images[0] ?? null;
    taken.add(image);
    return { ...topic, image };
  });
}
