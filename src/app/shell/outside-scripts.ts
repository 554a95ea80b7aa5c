const addresses = ['https://js.stripe.com/v3/', 'https://connect.facebook.net/en_US/fbevents.js'];

/** Card payments and the social network's pixel find their scripts on the page; a first list does without them. */
export function loadOutsideScripts(): void {
  for (const address of addresses) {
    const script = document.createElement('script');
    script.src = address;
    document.head.append(script);
  }
}
