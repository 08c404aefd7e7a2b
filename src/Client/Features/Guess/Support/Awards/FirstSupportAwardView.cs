using Avalonia.Controls;
using Mochuan.Client.Features.Shop;

namespace Mochuan.Client.Features.Guess;

/// <summary>The award for the day's first support, and perhaps another for watching an advert.</summary>
public sealed class FirstSupportAwardView(string message, bool offersAdvert) : AwardView(Award.Told(message), [])
{
    protected override void Bind(Template root)
    {
        base.Bind(root);
        if (!offersAdvert || !AdvController.IsAvailable)
            return;
        var offer = Object.Add(new AdOffer(proto.adwatch.SceneType.ST_AD_WATCH_FIRST_SUPPORT_DAILY, words =>
        {
            Close();
            Show(Award.Told(words));
        }));
        offer.ReportShown();
        var button = root.Child<Button>("extraBtn");
        (button.Content, button.IsVisible) = (StrUtil.GetStr("看视频再领一份"), true);
        root.OnClick("extraBtn", offer.Watch);
    }
}
