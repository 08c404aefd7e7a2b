using LegacyQivwq;
using Mochuan.Client.Features.Share;

namespace Mochuan.Client.Features.Records;

/// <summary>How the older record scene shares its record: as a link, or as a picture of the scene.</summary>
public static class Record_Share
{
    /// <summary>How far the AI has reviewed the record, as the link tells it.</summary>
    public enum OrlenShareType
    {
        Default,
        FuPan,
        Report,
    }

    static Game gameinfo => RoomManage.getChessbookRoom.gameInfo;

    public static void ShowLinks(OrlenShareType review)
    {
        var (kind, name) = (RecordLink.MakeShareType(), gameinfo.gameName);
        ShareView.ShowLink(kind, name, RecordLink.MakeShareDesc(), RecordLink.H5shareMaker(gameinfo, (int)review, titleStart: kind),
            new ShareViewData(ShareViewSourceType.other) { TitleFor = target => MakeShareTitle(target, name) });
    }

    /// <summary>Shares the link at once, without the window and without the kind of record in its title.</summary>
    public static string H5shareMaker(SharePlatform target, OrlenShareType review)
    {
        var (players, link) = (RecordLink.MakeShareDesc(), RecordLink.H5shareMaker(gameinfo, (int)review));
        ShareManager.ShareWithUrl(target, $"{gameinfo.gameName} | {players}", players, link).Forget();
        return link;
    }

    /// <summary>A public space shows no summary, so there the title names the players.</summary>
    public static string MakeShareTitle(SharePlatform target, string gameName) => RecordLink.MakeShareType()
        + (target is SharePlatform.YP or SharePlatform.PL ? gameName : RecordLink.MakeShareDesc() + (gameName.Length > 1 ? $" | {gameName}" : ""));

    /// <param name="isReport">The AI's report is on screen; the AI server counts such shares.</param>
    public static void ShowPicture(Visual scene, bool isReport) => ShareView.ShowView(new(ShareViewSourceType.ScreenShot), target =>
    {
        var id = (long)AppData.Inst.Record.Id;
        if (isReport)
            LegacyTCPService.Inst.Request(
                MsgTypeID.MTID_CS_ESSENCE_MOBILESHARE_REQ,
                new proto.EssenceShareReq { uid = UserInfoData.Inst.Self.uid, qipu_id = id, type = CorvinCommon.GetClientType });
        ShareManager.ShareWithPhoto(target, FormattableString.Invariant($"record-{id}"), scene).Forget();
    });
}
