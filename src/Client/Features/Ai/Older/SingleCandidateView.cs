using pos_judge_svr;

namespace Mochuan.Client.Features.Ai;

/// <summary>An AI panel of one button, which asks for a candidate and then shows its line.</summary>
public abstract class SingleCandidateView(Template panel) : Component, KatagoViewInterface
{
    public KatagoController Controller { get; private set; } = null!;

    public bool IsSelectMorePoint => false;

    public int RecType => (int)AiType.AT_NORMAL;

    protected Template Panel => panel;

    protected KatagoData? Candidate { get; private set; }

    /// <summary>The button shows the candidate's line instead of asking.</summary>
    protected bool OffersLine { get; private set; }

    public void ShowKatago(IReadOnlyList<KatagoData>? data, int? selectIndex = null)
    {
        Candidate = data is [var best, ..] ? best : null;
        OffersLine = Candidate is not null && selectIndex is null;
        SetOrlenButtonText();
    }

    protected abstract void SetOrlenButtonText();

    protected override void OnCreated()
    {
        Controller = Object.Add(new KatagoController(this));
        panel.OnClick("startButton", OnClickStartButton);
        OrlenData.Inst.Watch(this, SetOrlenButtonText);
    }

    void OnClickStartButton()
    {
        if (OffersLine)
            Controller.SelectPoint(Candidate!);
        else
            Controller.RequestKatago();
    }
}
