using Mochuan.Client.Features.AiCoach;
using proto.ai_coach_svr;

namespace Mochuan.Client.Features.Play;

/// <summary>The coach as a flower in a game between people, with the button that claims the win.</summary>
public sealed class AiCoachFowerView
{
    const int Disabled = 1, Active = 2;
    const string PrefsKeyAdmitWinActiveTipsShown = "admitWinStatusActiveTipsShown";

    readonly Template strip;
    readonly QivGameController game;
    AiCoachLiveHandAnalysisInfo latest = new();

    /// <summary>Why the grey button does nothing. An analysis that does not say so keeps the last reason.</summary>
    string admitWinButtonStateDesc = StrUtil.GetStr("认赢请求失败");

    /// <summary>The user wants to judge the game alone.</summary>
    bool isHide;

    /// <summary>The line tells what the button is for: once on each device, until it is pressed.</summary>
    bool explainsClaim;

    public AiCoachFowerView(Template strip, QivGameController game)
    {
        (this.strip, this.game) = (strip, game);
        strip.OnClick("admitWin", OnClickAdmitWinBtn);
        strip.OnClick("fowerShowTipsButton", OnFowerShowClick);
        strip.OnClick("aiCoachHideButton", () =>
        {
            isHide = !isHide;
            Draw();
        });
    }

    bool OffersClaim => latest.admit_win_button_state is Disabled or Active;

    /// <summary>The coach knows how the game stands, or sees a chance.</summary>
    bool HasFlower => CoachText.HasPicture(latest.cangwu_state) || latest is { cangwu_state: > 0, opportunity_tip: 1 };

    bool ShowsFlower => HasFlower && !isHide;

    public void Reset() => ApplyHumanHandAnalysis(new());

    public void ApplyHumanHandAnalysis(AiCoachLiveHandAnalysisInfo analysis)
    {
        var before = latest;
        latest = analysis;
        admitWinButtonStateDesc = analysis.admit_win_button_state_desc ?? admitWinButtonStateDesc;
        explainsClaim = analysis.admit_win_button_state == Active && (explainsClaim || World.Current.Preferences.Once(PrefsKeyAdmitWinActiveTipsShown));
        Draw();
        if (!ShowsFlower)
            return;
        var isNewChance = analysis.opportunity_tip == 1 && before.opportunity_tip != 1;
        if (isNewChance && XmlSetting.Inst.m_CangwuAudio)
            ShareSounds.Inst.PlaySoundOnce(GameResPath.FowerMusic);
        if (isNewChance || CoachText.HasPicture(before.cangwu_state) && before.cangwu_state != analysis.cangwu_state)
            strip.Stamp("Flower");
    }

    void Draw()
    {
        var (picture, state) = CoachText.State(latest.cangwu_state);
        var isChance = ShowsFlower && latest.opportunity_tip == 1;
        strip.Child<Picture>("fowerGroup").Address = ShowsFlower ? $"ui://AiCoach/flower-{(isChance ? "chance" : picture)}" : "ui://AiCoach/dog-even";
        strip.Pages("isShowGuang").Page = isChance ? 1 : 0;
        strip.Pages("isHide").Page = isHide ? 1 : 0;
        strip.Say("fowerDesc", latest switch
        {
            { cangwu_locked: 1 } => latest.cangwu_locked_desc ?? "",
            _ when explainsClaim => StrUtil.GetStr("局势已成，点击“认赢”"),
            { tip.Length: > 0 } when ShowsFlower => latest.tip,
            _ => StrUtil.GetStr(ShowsFlower ? state : "AI私教"),
        });
        strip.Child<Icon>("fowerLock").IsVisible = latest.cangwu_locked == 1;
        strip.Child<Button>("aiCoachHideButton").IsVisible = HasFlower && !OffersClaim;
        strip.Child<Button>("admitWin").IsVisible = OffersClaim;
        strip.Child<Button>("admitWin").Classes.Set("primary", latest.admit_win_button_state == Active);
    }

    void OnFowerShowClick()
    {
        if (OffersClaim)
            OnClickAdmitWinBtn();
        else if (latest is { cangwu_locked: 1, cangwu_locked_desc.Length: > 0 })
            Tips.Show(latest.cangwu_locked_desc);
        else
            Tips.Show(StrUtil.GetStr(ShowsFlower ? "花开得越盛，你的形势越好" : "帮你看清对手和形势"));
    }

    /// <summary>Each user's first claim is explained and confirmed.</summary>
    void OnClickAdmitWinBtn()
    {
        var limit = latest.admit_win_month_limit ?? 0;
        var key = limit > 0 ? "admitWinSendConfirmShown_cangwuVip" : "admitWinSendConfirmShown_nonCangwuVip";
        if (!game.CanShowAdmitWinConfirm)
            return;
        explainsClaim = false;
        Draw();
        if (latest.admit_win_button_state != Active)
            Tips.Show(admitWinButtonStateDesc);
        else if (!World.Current.Preferences.Once($"{key}{UserInfoData.Inst.Self.uid}"))
            game.AdmitWinBtnClick();
        else
            new AiCoachWinSendView(limit, () => QivGameController.Instance?.AdmitWinBtnClick()).Open();
    }
}
