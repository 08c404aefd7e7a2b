using Avalonia.Controls;
using Mochuan.Client.Features.Play;
using proto.ai_coach_svr;

namespace Mochuan.Client.Features.AiCoach;

/// <summary>The coach as a flower in a game between people, with the button that claims the win.</summary>
public sealed class AiCoachFowerView
{
    const int Disabled = 1, Active = 2;

    readonly Template strip;
    readonly QivGameController game;
    AiCoachLiveHandAnalysisInfo latest = new();

    public AiCoachFowerView(Template strip, QivGameController game)
    {
        (this.strip, this.game) = (strip, game);
        strip.OnClick("admitWin", OnClickAdmitWinBtn);
    }

    public void Reset() => ApplyHumanHandAnalysis(new());

    public void ApplyHumanHandAnalysis(AiCoachLiveHandAnalysisInfo analysis)
    {
        var isChance = analysis.opportunity_tip == 1;
        if (isChance && latest.opportunity_tip != 1 && XmlSetting.Inst.m_CangwuAudio)
            ShareSounds.Inst.PlaySoundOnce(GameResPath.FowerMusic);
        latest = analysis;
        var (picture, state) = CoachText.State(analysis.cangwu_state);
        var isShown = analysis.cangwu_state > 0;
        strip.Child<Picture>("fowerGroup").Address = isShown ? $"ui://AiCoach/flower-{(isChance ? "chance" : picture)}" : "ui://AiCoach/dog-even";
        strip.Say("fowerDesc", analysis switch
        {
            { cangwu_locked: 1 } => analysis.cangwu_locked_desc ?? "",
            { admit_win_button_state: Active } => StrUtil.GetStr("局势已成，点击“认赢”"),
            { tip.Length: > 0 } => analysis.tip,
            _ => StrUtil.GetStr(isShown ? state : "AI私教"),
        });
        var button = strip.Child<Button>("admitWin");
        button.IsVisible = analysis.admit_win_button_state is Disabled or Active;
        button.Classes.Set("primary", analysis.admit_win_button_state == Active);
    }

    /// <summary>The first claim on a device is explained and confirmed.</summary>
    void OnClickAdmitWinBtn()
    {
        var (saved, limit) = (World.Current.Preferences, latest.admit_win_month_limit ?? 0);
        var key = limit > 0 ? "admitWinSendConfirmShown_cangwuVip" : "admitWinSendConfirmShown_nonCangwuVip";
        if (latest.admit_win_button_state != Active)
            Tips.Show(latest.admit_win_button_state_desc is { Length: > 0 } why ? why : StrUtil.GetStr("认赢请求失败"));
        else if (saved.GetText(key).Length > 0)
            game.AdmitWinBtnClick();
        else if (game.CanShowAdmitWinConfirm)
        {
            saved.SetText(key, "1");
            var count = limit > 0 ? StrUtil.GetStr("每月{0}次，对方同意才消耗", limit) : "";
            new AiCoachCardView(StrUtil.GetStr("请对方提前结束对局？"), count, StrUtil.GetStr("认赢"), () => QivGameController.Instance?.AdmitWinBtnClick()).Open();
        }
    }
}
