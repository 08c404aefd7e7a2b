namespace Mochuan.Client.Ui;

/// <summary>The engine gets the keyboard only from a click. Until then, up and down lead through a page's links and text, Enter follows a link, and Alt with left and right leads through the pages seen.</summary>
static class PageKeys
{
    const string Press = "window.markedLink?.click()";

    const string Move = """
        (step => {
          const links = [...document.querySelectorAll('a[href], button')].filter(link => link.offsetParent);
          const next = links[links.indexOf(window.markedLink) + step];
          const place = next?.getBoundingClientRect();
          if (!next || place.top < 0 || place.bottom > innerHeight) return scrollBy(0, step * 80);
          window.markedLink?.style.removeProperty('outline');
          window.markedLink = next;
          Object.assign(next.style, { outline: '2px solid #23557A', outlineOffset: '2px' });
        })
        """;

    public static void PassTo(NativeWebView page) => page.KeyDown += (_, e) =>
    {
        if (e.KeyModifiers == KeyModifiers.Alt && e.Key is Key.Left or Key.Right)
        {
            e.Handled = true;
            _ = e.Key == Key.Left ? page.GoBack() : page.GoForward();
            return;
        }
        if (e.Key switch { Key.Up => $"{Move}(-1)", Key.Down => $"{Move}(1)", Key.Enter => Press, _ => null } is not { } script)
            return;
        e.Handled = true;
        _ = page.InvokeScript(script);
    };
}
