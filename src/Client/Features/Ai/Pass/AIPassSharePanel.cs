/*
 * Builds a card from the server's share page: one wallpaper, the score of the run and a QR code of
 * the share address. Buttons, wheel and arrow keys all go through Turn, which keeps the index of
 * the shown wallpaper in card. Sharing either hands the card to the share manager for the chosen
 * target or posts a notice to the lobby chat, and both ways report to the server.
 */
using game_ai_vs;
using Mochuan.Client.Features.Share;

namespace Mochuan.Client.Features.Ai;

/// <summary>The result of a run as a card to share, with a choice of the wallpapers that have been earned.</summary>
public sealed class AIPassSharePanel(FetchAivsSharePageResponse page) : FGUIWindowBaseView
{
    readonly WheelNotches wheel = new();
    int card;

    protected override string TemplateAddress => "ui://AIPassShare/AiPassShare";

    public override bool allowDuplicate => false;

    protected override void Bind(Template root)
    {
        root.OnClick("back", Close);
        root.OnClick("previous", () => Turn(-1));
        root.OnClick("next", () => Turn(1));
        Layer.PointerWheelChanged += (_, e) => Turn(wheel.Turn(e));
        Layer.KeyDown += (_, key) => Turn(key.Key switch { Key.Left => -1, Key.Right => 1, _ => 0 });
        root.OnClick("shareBtn", () => ShareView.ShowView(new(ShareViewSourceType.ScreenShot), ShareCard));
        root.OnClick("gameHallCaht", () =>
        {
            Chat.SystemNotifyCommand.GetNoticeLobbyRequest(page.share_url, page.passed_level ?? 0, LevelCrashModel.Inst.question_list_id);
            AiGameCommand.SendShareREPORT(ShareType.ShareTypeLobbyChat);
        });

        AiPassScore.Show(root.Child<Template>("score"), page.passed_level, page.group_name, page.group_rank, page.defeat_percent);
        root.Say("shareTxt", StrUtil.GetStr(page.share_text ?? ""));
        var code = QRCodeWrapper.GenerateQRCode(page.share_url ?? "");
        root.Child<Image>("qrcode").Source = code;
        WhenDestroyed(code.Dispose);
        root.Pages("hasChoice").Page = page.wallpaper_urls.Count > 1 ? 1 : 0;
        // As card starts at 0, this step back lands on the last wallpaper and fills the picture
        // and the place for the first time.
        Turn(-1);
    }

    void ShareCard(SharePlatform target)
    {
        ShareManager.ShareWithPhoto(target, "shareBybizhi", Root.Child<Control>("card")).Forget();
        AiGameCommand.SendShareREPORT(target);
    }

    /// <summary>The cards go round; the one before the first is the latest wallpaper.</summary>
    void Turn(int steps)
    {
        if (page.wallpaper_urls.Count is not (> 0 and var count))
            return;
        // A remainder keeps its sign in C#, so count is added before the second one: with 4
        // wallpapers, card 0 and -1 step give -1, then 3.
        card = ((card + steps) % count + count) % count;
        Root.Child<Picture>("bizhi").Address = page.wallpaper_urls[card];
        Root.Say("place", $"{card + 1} / {count}");
    }
}
