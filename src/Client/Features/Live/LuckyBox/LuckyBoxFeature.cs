namespace Mochuan.Client.Features.Live;

/// <summary>Gifts in live rooms earn lucky boxes, which take part in a draw.</summary>
static class LuckyBoxFeature
{
    public static void AddTo(FeatureTable client)
    {
        client.Route(ServerType.SVR_TYPE_LUCKY_BOX_SVR_MGR, _ => LuckyBoxService.Process);
        client.Entrances.LuckyBoxes = () => LotterySupportController.IsOffered ? LotterySupportController.ShowLotterySupportView : null;
    }
}
