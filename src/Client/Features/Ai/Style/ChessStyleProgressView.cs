namespace Mochuan.Client.Features.Ai;

/// <summary>Asks for the playing-style test and stands until the answer is there, four seconds at the least.</summary>
public sealed class ChessStyleProgressView : FGUIWindowBaseView
{
    const double LeastSeconds = 4;

    protected override string TemplateAddress => "ui://ChessStyle/ChessStyleProgressView";

    public override bool allowDuplicate => false;

    protected override void Bind(Template root) => root.OnClick("chessClose", Close);

    protected override async void OnStarted()
    {
        var due = World.Time + LeastSeconds;
        if (await ChessStyleService.RequestQiFeng(this).Aloud() is not { Reply: { } reply })
        {
            Close();
            return;
        }
        Delay(Math.Max(0, due - World.Time), () =>
        {
            Close();
            var self = UserInfoData.Inst.Self;
            ChessStyleController.Inst.Show(new(self.uid, self.nickName, reply.data, reply.mould, reply.share_info ?? new()));
        });
    }
}
