using Mochuan.Client.Features.Shop;

namespace Mochuan.Client.Features.Guess;

/// <summary>The award for the day's first support, and perhaps another for watching an advert.</summary>
public sealed class FirstSupportAwardView(string message, bool offersAdvert) : AdvertAwardView(Award.Told(message))
{
    protected override void Bind(Template root)
    {
        base.Bind(root);
        if (offersAdvert)
            OfferAdvert(proto.adwatch.SceneType.ST_AD_WATCH_FIRST_SUPPORT_DAILY, StrUtil.GetStr("看视频再领一份"), words =>
            {
                Close();
                Show(Award.Told(words));
            });
    }
}
