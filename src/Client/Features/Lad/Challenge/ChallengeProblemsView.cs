namespace Mochuan.Client.Features.Lad;

/// <summary>The problems of a finished challenge with how each went; a tap opens one to look at again.</summary>
public sealed class ChallengeProblemsView(ChallengeResult challenge) : FGUIWindowBaseView
{
    protected override string TemplateAddress => "ui://LADPractice/PracticeChess";

    protected override void Bind(Template root)
    {
        root.Say("title", StrUtil.GetStr(challenge.success ? "{0}闯关成功" : "{0}闯关失败", challenge.level));
        root.SetGObjectVisble("share", challenge.success);
        root.OnClick("backBtn", Close);
        root.OnClick("share", () => AppUIManager.Inst.OpenFGUIByWindow(new LadChallengeResult(challenge)));
        root.Child<PagedList>("chessList").ShowTiles(challenge.challengeResultInfos.Select((info, index) => new ProblemTiles.Tile(
            info.Exercise.ChessBook,
            $"{info.Exercise.Eid}",
            info.IsRight ? ProblemTiles.Mark.Right : ProblemTiles.Mark.Wrong,
            () => Review(index),
            Note: StrUtil.GetStr("{0}S", info.time))));
    }

    void Review(int index)
    {
        PracticeTypeController.Inst.CurrentIndex = index;
        AppUIManager.Inst.OpenFGUIByWindow(new LadPractice(SiHuoTiChallengeStatus.End, challenge));
    }
}
