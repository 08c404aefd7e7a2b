/*
 * Builds the AI parts of the play screen, links them to the board and the controller, and redraws
 * them with each RefreshBoard. BindAi must run before OfferAi or DrawAi, which use the parts it
 * makes.
 */
using Mochuan.Client.Features.Ai;

namespace Mochuan.Client.Features.Play;

/// <summary>The AI on the play screen: its card while moves are tried, its hint, and its judgement.</summary>
public sealed partial class QivGameView
{
    AiStudy ai = null!;

    public AiHint Hint { get; private set; } = null!;

    public AiCoachPanel Coach { get; private set; } = null!;

    public AdvancedJudgement Analysis { get; private set; } = null!;

    /// <summary>Hints come with the coach.</summary>
    public void OfferAi(bool analysis)
    {
        // Hints start switched off; the coach's Joined event, bound in BindAi, turns them on.
        Hint.RefreshOrLenUI(false);
        Coach.GameStart();
        Analysis.SetAnalysis(analysis);
    }

    /// <summary>
    /// Needs the board and the controller to be set already. The order within counts too: the hint
    /// is given the study's model and the coach, so both are made before it.
    /// </summary>
    void BindAi(Template root)
    {
        ai = Object.Add(new AiStudy(root.Child<Template>("kataGoCom"), board, controller.Try, () => RoomManage.PlayRoomInst, controller.RefreshBoard));
        ai.Controller.OrlenScene = pos_judge_svr.SceneType.ST_PLAY;
        Coach = Object.Add(new AiCoachPanel(root.Child<Template>("AiCoachStrip"), controller));
        Hint = Object.Add(new AiHint(root, board, controller, ai.Controller.Model, Coach));
        Analysis = Object.Add(new AdvancedJudgement(root));
        Coach.Joined += () => Hint.RefreshOrLenUI(true);
        controller.Try.Changed += Analysis.Close;
        Analysis.Showing += CloseSheets;
    }

    void DrawAi()
    {
        // Comes first, so that it can't hide what the study and the hint draw next.
        board.HideBoardFloatLayer();
        if (isTrying)
            ai.Draw(withMarks: true);
        Hint.Draw();
        Coach.OnRoundChanged();
    }
}
