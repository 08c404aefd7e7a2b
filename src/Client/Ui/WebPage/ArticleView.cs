using System.Xml;
using System.Xml.Linq;

namespace Mochuan.Client.Ui;

/// <summary>A page of the practice service that is only a text. It opens at once, while the web engine takes a second to start.</summary>
public sealed partial class ArticleView(Uri address, XElement article) : FGUIWindowBaseView
{
    const double PictureHeight = 277;

    static readonly TimeSpan Patience = TimeSpan.FromSeconds(3);

    public override bool allowDuplicate => false;

    protected override string TemplateAddress => "ui://CommonRes/Article";

    /// <summary>Null for any other page, and when there is no answer.</summary>
    public static async Task<ArticleView?> Fetch(string address)
    {
        var page = (await WebClient.Inst.Get(address, Patience)).Text;
        try
        {
            return Article().Match(page) is { Success: true } article ? new(new Uri(address), XElement.Parse(article.Value)) : null;
        }
        catch (XmlException)
        {
            return null;
        }
    }

    protected override void Bind(Template root)
    {
        root.OnClick("close", Close);
        this.Listen(eEventType.CLOSE_WEB_VIEW, _ => Close());
        foreach (var part in article.Elements())
            root.Child<StackPanel>(PlaceOf(part)).Children.Add(Draw(part));
    }

    /// <summary>The heading stands beside the text where there is room.</summary>
    static string PlaceOf(XElement part) => part.Name.LocalName is "p" or "button" ? "Text" : "Heading";

    Control Draw(XElement part) => part.Name.LocalName switch
    {
        "img" => new Picture { Address = new Uri(address, part.Attribute("src")?.Value).AbsoluteUri, Height = PictureHeight },
        "h1" => new TextBlock { Classes = { "title" }, Text = part.Value },
        "time" => new TextBlock { Classes = { "caption" }, Text = part.Value },
        "button" => Offer(part),
        _ => new TextBlock { Classes = { "body" }, Text = part.Value },
    };

    static Button Offer(XElement part)
    {
        var offer = new Button { Name = "offer", Classes = { "primary", "large" }, Margin = new(0, 16, 0, 0), Content = part.Value };
        offer.Click += (_, _) => new OnJSCallBack().OnJSCall(part.Attribute("data-command")!.Value);
        return offer;
    }

    /// <summary>Nothing but the page's own close button follows.</summary>
    [GeneratedRegex(@"<article>.*</article>(?=\s*<button hidden)", RegexOptions.Singleline)]
    private static partial Regex Article();
}
