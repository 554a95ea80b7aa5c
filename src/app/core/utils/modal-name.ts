/** Screen readers say what a modal is when it opens: its title, or what it is labelled with. */
export function nameModals(): void {
  document.addEventListener('ionModalWillPresent', ({ target }) => {
    const modal = target as HTMLIonModalElement;
    const dialog = modal.shadowRoot?.querySelector('[role=dialog]');
    // The kit has moved the modal's own label there.
    const label = dialog?.getAttribute('aria-label');
    const name = () => dialog?.setAttribute('aria-label', titleOf(modal) || (label ?? ''));
    name();
    // Some titles come with what the modal loads.
    new MutationObserver(name).observe(modal, { childList: true, characterData: true, subtree: true });
  });
}

function titleOf(modal: HTMLElement): string {
  const titles = ['ion-title', 'h1', 'h2'].flatMap((kind) => [...modal.querySelectorAll(kind)]);
  const texts = titles.map((title) => title.textContent.trim());
  return texts.find(Boolean) ?? '';
}
