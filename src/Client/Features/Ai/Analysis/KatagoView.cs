using Mochuan.Client.Features.AiCoach;

namespace Mochuan.Client.Features.Ai;

/// <summary>The AI card under a board: asks for candidates and lists them. The page holds it as "ui://Katago/KatagoView".</summary>
public sealed partial class KatagoView(Template panel) : Component, KatagoViewInterface
{
    const int MostListed = 3;

    readonly List<Template> pointTypeButtons = [];
    IReadOnlyList<KatagoData> katagoDatas = [];
    bool isCanMorePoint;

    /// <summary>The start button shows the best candidate's line instead of asking.</summary>
    bool bIsSeeOrlenStatus;

    /// <summary>The user has switched between one candidate and several.</summary>
    public event Action? OnSelectPointType;

    public KatagoController Controller { get; private set; } = null!;

    public bool IsSelectMorePoint { get; private set; }

    public int RecType => IsSelectMorePoint ? KatagoData.SeveralPoints : KatagoData.OnePoint;

    /// <param name="selectIndex">The candidate whose line is on the board; none at the position itself.</param>
    public void ShowKatago(IReadOnlyList<KatagoData>? data, int? selectIndex = null)
    {
        katagoDatas = data ?? [];
        bIsSeeOrlenStatus = katagoDatas.Count > 0 && selectIndex is null;
        panel.Pages("PointType").Page = katagoDatas.Count == 0 ? 0 : IsSelectMorePoint ? 2 : 1;
        KatagoRate(katagoDatas.Count > 0 ? CandidateText.GetTitle(katagoDatas[selectIndex ?? 0]) : "");
        panel.Child<ItemsControl>("pointList").ShowRows(katagoDatas.Take(MostListed).Index(), "ui://Katago/Candidate", (row, entry) =>
        {
            row.Say("sequence", $"{entry.Index + 1}");
            row.Child<Stone>("side").Color = (int)entry.Item.Point.side;
            row.Say("winrate", $"{CandidateText.GetWinRate(entry.Item.WinRate)}%");
            row.Say("muCha", CandidateText.GetScoreLead(entry.Item.ScoreLead));
            row.Pages("seleted").Page = entry.Index == selectIndex ? 1 : 0;
            row.OnClick("Candidate", () => Select(entry.Index));
        });
        SetOrlenButtonText();
    }

    /// <summary>The line above the candidates.</summary>
    public void KatagoRate(string text) => panel.Child<IconText>("Summary").Text = text;

    public void UseSinglePoint()
    {
        if (IsSelectMorePoint)
            ChangePointType();
    }

    /// <summary>Makes a "ui://Katago/PointType" switch between one candidate and several, in step with the card's own.</summary>
    public void AddPointTypeButton(Template button)
    {
        pointTypeButtons.Add(button);
        button.OnClick("PointType", OnClickPointType);
        ApplyPointTypeButtonLabel();
    }

    protected override void OnCreated()
    {
        Controller = Object.Add(new KatagoController(this));
        panel.OnClick("startButton", OnClickStartButton);
        panel.OnClick("onlyratio", () => Select(0));
        AddPointTypeButton(panel.Child<Template>("PointTypeButton"));
        AiPrompts.BindPoints(this, panel.Child<Template>("Points"));
        OrlenData.Inst.Watch(this, SetOrlenButtonText);
        this.Listen(eEventType.Pay_BuyResponse, _ => AskMembership());
        ShowKatago(null);
        AskMembership();
    }

    void OnClickStartButton()
    {
        if (bIsSeeOrlenStatus)
            Select(0);
        else
            Controller.RequestKatago();
    }

    void Select(int index)
    {
        ShowKatago(katagoDatas, index);
        Controller.SelectPoint(katagoDatas[index]);
    }

    void SetOrlenButtonText() =>
        panel.Child<IconText>("StartText").Text = bIsSeeOrlenStatus ? StrUtil.GetStr("查看澄弈") : CandidateText.Recommend(Controller.consume_score);

    async void AskMembership()
    {
        isCanMorePoint = await AiCoachController.Inst.IsAiCoachVip().For(this) ?? isCanMorePoint;
        ApplyPointTypeButtonLabel();
    }

    /// <summary>Several candidates are for the coach's members.</summary>
    void OnClickPointType()
    {
        if (IsSelectMorePoint || isCanMorePoint)
            ChangePointType();
        else
            AiCoachController.Inst.ForMembers(this, ChangePointType, () =>
                NewAlert.OfferMembership(StrUtil.GetStr("开通Ai私教会员解锁更多选点~"), Entrances.Open.CoachMembership));
    }

    void ChangePointType()
    {
        IsSelectMorePoint = !IsSelectMorePoint;
        ApplyPointTypeButtonLabel();
        OnSelectPointType?.Invoke();
        if (bIsSeeOrlenStatus && panel.IsEffectivelyVisible)
            Controller.RequestKatago();
    }

    void ApplyPointTypeButtonLabel()
    {
        foreach (var button in pointTypeButtons)
        {
            button.Say("title", IsSelectMorePoint ? StrUtil.GetStr("多选") : StrUtil.GetStr("单选"));
            button.Child<Icon>("openVip").Kind = isCanMorePoint || IsSelectMorePoint ? "sort" : "lock";
        }
    }
}
