using proto.ai_coach_svr;

namespace Mochuan.Client.Features.AiCoach;

/// <summary>The coach's offer after a game. It stays until it is closed or the coach's membership is bought.</summary>
public sealed class AiCoachExpCardGameEndView(AppReportSaleInfo sale, Action closed)
    : AiCoachCardView(sale.title, CoachText.Markup(sale.app_sale_desc), StrUtil.GetStr("开通AI私教"), AiCoachVipView.ShowAiCoachVipView)
{
    protected override bool StaysOpen => true;

    public static void ShowAiCoachExpCardGameEndView(AppReportSaleInfo sale, Action closed) => new AiCoachExpCardGameEndView(sale, closed).Open();

    public override void Back()
    {
        Close();
        closed();
    }

    protected override void Bind(Template root)
    {
        base.Bind(root);
        AiCoachController.WhenBought(this, Back);
    }
}
