import type { Entity } from 'app/api/models/entity';
import type { Topic } from './topic';

/** The search result for a topic: the pictures that it can show, and the venue that represents it. */
export interface TopicFinding {
  topic: Topic;
  images: string[];
  venue?: Entity;
}

/**
 * Chooses a picture for each topic. A topic keeps the picture that it already shows. Other topics get a picture that no
 * other topic shows, if there is one.
 */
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
