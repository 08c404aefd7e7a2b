using proto.game;

namespace Mochuan.Client.Features.Play;

/// <summary>Counting, once both have agreed to it: they must agree with its result, too.</summary>
public sealed partial class QivGameController
{
    /// <summary>Asks whether the user agrees with the counted result, which stays on the board when he does. Null while none is shown.</summary>
    NewAlert? countQuestion;

    /// <summary>The opponent does not want to count yet.</summary>
    public static void OnCountRespone() => Tip(Counted("对方不同意数子申请！", "对方不同意点目申请！"));

    /// <summary>Somebody does not agree with the counted result.</summary>
    public void OnCountResultNotify()
    {
        HideCount();
        Tip("协商结果不一致，请续下。");
    }

    /// <summary>Shows both players the counted result: the game ends with it when both agree.</summary>
    public void OnCountPointShow(CalculateConfirmNotify counted)
    {
        // Asked again right after a restart: the screen has not taken up its game yet.
        if (curLiveRoomKey is null)
        {
            Delay(World.FrameSeconds, () => OnCountPointShow(counted));
            return;
        }
        if (BlackLead(counted) is not { } lead)
        {
            Tip("数子结果无法读取，请续下。");
            AnswerCount(agrees: false);
            return;
        }
        Data.timerIsActive = false;
        ShowTheGame();
        _IsTrend = true;
        view.ShowTrendPoints(Territory.XorTrendStr(Room.GetBoardPieces(), counted.china_position_judge ?? ""), Rule.boardSize);
        var result = CountText(lead);
        countQuestion = UIDialog.Show(result, UIDialog.UIDialogType.YESNO, Answer, counted.timeout ?? GameTimes.Question, AlertPosition.Bottom);
        countQuestion?.Dismissed = () => Answer(UIDialog.ClickType.CANCEL);
        if (GetSelfColor == StoneColor.SC_BLACK ? lead < 0 : lead > 0)
            countQuestion?.DefaultToCancel();

        void Answer(UIDialog.ClickType click)
        {
            if (click == UIDialog.ClickType.OK)
                view.SetPosjudementStr(new JudgementForm(result, Note: StrUtil.GetStr("等待对方确认")));
            else
                HideCount();
            AnswerCount(click == UIDialog.ClickType.OK);
        }
    }

    /// <summary>The clocks stand until the server says that the game goes on.</summary>
    static void AnswerCount(bool agrees) => GameSvrCommand.CalculateAnswerRequest(agrees, CalculateProcessType.CPT_RESULT);

    void HideCount()
    {
        if (countQuestion)
            countQuestion!.Expire();
        countQuestion = null;
        HideTrendView();
    }

    /// <summary>In stones or in points, by the rule; null when the server's figures cannot be read.</summary>
    static float? BlackLead(CalculateConfirmNotify counted) => Rule.IsChinaRule
        ? counted.black_shuzi - Rule.boardSize * Rule.boardSize / 2f - Rule.KomiInCount / 100f
        : Territory.ReadCount(counted.calculate_result)?.Lead;

    static string CountText(float lead) => lead switch
    {
        > 0 when Rule.IsChinaRule => UIHelper.CountedText("数子结果：黑胜{0}子", "点目结果：黑胜{0}目", lead),
        < 0 when Rule.IsChinaRule => UIHelper.CountedText("数子结果：白胜{0}子", "点目结果：白胜{0}目", -lead),
        > 0 => StrUtil.GetStr("点目结果：黑胜{0}目", lead),
        < 0 => StrUtil.GetStr("点目结果：白胜{0}目", -lead),
        _ => StrUtil.GetStr(Counted("数子结果：平局", "点目结果：平局")),
    };
}
