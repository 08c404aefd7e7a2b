using proto.game_skill;

namespace Mochuan.Client.Features.Lad;

/// <summary>The battle screen: the problem, the clock, how far everybody has come, and the user's cards.</summary>
public sealed class QustionGamingView : GameScreen
{
    public override string SceneName => SceneType.QustionGamingScene;

    public QuestionGaming Gaming { get; private set; } = null!;

    public override void OnEscapeKeyBack() => Gaming.AskToExit();

    public void ShowTitle(string title, string task)
    {
        Root.Say("title", title);
        Root.Say("task", task);
    }

    public void ShowTime(int seconds, int allowed)
    {
        Root.Say("BarTimeText", StrUtil.GetStr("{0}S", seconds));
        Root.Child<ProgressBar>("TimerBar").Value = 100.0 * seconds / Math.Max(allowed, 1);
    }

    /// <summary>The clock goes once the user has no problem left.</summary>
    public void ShowClock(bool isShown) => Root.SetGObjectVisble("clock", isShown);

    public void ShowPlayers() => BattleRanking.Show(Root.Child<ItemsControl>("RankList"), ZadaruvQuestionData.Inst.PlayerStatusList, isRunning: true);

    public void ShowMessage(string text)
    {
        Root.Pages("AnswerStatusCtrl").Page = 0;
        Root.Say("richText", text);
    }

    public void ShowOutcome(bool isRight, string text)
    {
        Root.Pages("AnswerStatusCtrl").Page = isRight ? 1 : 2;
        Root.Say("answerStatusContent", text);
    }

    public void ShowCard(EnSkillType type, double seconds)
    {
        var card = SkillCardInfo.Of(type)!;
        Root.Child<Picture>("effectPicture").Address = card.Picture;
        Root.Say("effectName", StrUtil.GetStr(card.Title));
        Root.SetGObjectVisble("effect", true);
        Delay(seconds, () => Root.SetGObjectVisble("effect", false));
    }

    protected override void Bind(Template root)
    {
        var board = new MatrixBoard(root.Child<RezovEvBoard>("board")) { ShowCoordinate = XmlSetting.Inst.m_AxisPlayerState };
        var putStone = Object.Add(new ZadaruvQuestionPutStoneCtrl(board));
        Gaming = Object.Add(new QuestionGaming(this, putStone));
        var cards = Object.Add(new SkillBar(root.Child<ItemsControl>("skills"), Gaming));
        putStone.Changed += () =>
        {
            root.SetGObjectVisble("confirmPutStoneBtn", putStone.IsWaiting);
            cards.InitSkillState();
        };
        root.SetGObjectVisble("effect", false);
        root.OnClick("backBtn", OnEscapeKeyBack);
        root.OnClick("confirmPutStoneBtn", putStone.ConfirmPutStone);
        root.OnClick("SettingBtn", () =>
        {
            if (!Gaming.IsResting)
                Entrances.Open.Settings();
        });
        root.Child<TextBlock>("richText").Tapped += (_, _) => putStone.CancenlPutStone();
        this.Listen(eEventType.GAME_SETTING_IS_CHANGED, _ => board.ShowCoordinate = XmlSetting.Inst.m_AxisPlayerState);
        this.Listen(eEventType.ZADARUV_QUESTION_GAMING_UPDATE_PLAYER_RANK_LIST, _ => ShowPlayers());
        Gaming.Init();
    }
}
