namespace Mochuan.Client.Features.Lad;

/// <summary>The host chooses level and time of a friends' room.</summary>
public sealed class LADSetRuleView : BattleScreen
{
    public override string SceneName => SceneType.LADSetRuleScene;

    static LADInviteData Data => LADInviteData.Inst;

    static int TimeIndex => Array.IndexOf(LADInviteData.TimeList, Data.curTime);

    public override void OnEscapeKeyBack() => LADChoiceView.Open();

    protected override void Bind(Template root)
    {
        base.Bind(root);
        root.OnClick("levelMinus", () => Choose(Data.curLevel - 1, TimeIndex));
        root.OnClick("levelPlus", () => Choose(Data.curLevel + 1, TimeIndex));
        root.OnClick("timeMinus", () => Choose(Data.curLevel, TimeIndex - 1));
        root.OnClick("timePlus", () => Choose(Data.curLevel, TimeIndex + 1));
        root.OnClick("confirm", LADSvrCommand.CreateInviteRoomRequest);
        Choose(LADInviteData.UsualLevel, Array.IndexOf(LADInviteData.TimeList, LADInviteData.UsualTime));
    }

    void Choose(int level, int time)
    {
        (Data.curLevel, Data.curTime) = (level, LADInviteData.TimeList[time]);
        Show("level", Data.GetLevelString(), level, LADInviteData.LevelList.Length);
        Show("time", Data.GetCurrentTimeString(), time, LADInviteData.TimeList.Length);
    }

    void Show(string name, string text, int index, int count)
    {
        Root.Say(name, text);
        Root.Child<Button>(name + "Minus").IsEnabled = index > 0;
        Root.Child<Button>(name + "Plus").IsEnabled = index < count - 1;
    }
}
