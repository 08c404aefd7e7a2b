/*
 * Sends recorded games to the service and keeps a copy of each in the user's preferences
 * meanwhile. Upload stores and then sends; Drop removes the copy after answer code 0 or after the
 * user has confirmed its deletion. OfferWaiting brings up what is left from before. The Base64
 * text serves as both the stored form and the key by which Waiting, sent and Drop know a record.
 */
using System.Buffers.Text;
using proto.chessbook;

namespace Mochuan.Client.Features.Records;

/// <summary>Uploads the games recorded by hand. Each stays on the device until the service has said that it has it.</summary>
public sealed class ChessService : SessionSingleton<ChessService>
{
    const string WaitingKey = "qivwq_record_chess_waiting";

    /// <summary>The waiting records that are on their way.</summary>
    readonly HashSet<string> sent = [];

    /// <summary>Each is a request in Base64.</summary>
    IEnumerable<string> Waiting
    {
        // Base64 holds no blanks, so a blank can part the records. Entries that are not valid are
        // passed over here, and vanish at the next write.
        get => World.Preferences.GetText(RecordChessStore.OfUser(WaitingKey)).Split(' ').Where(text => text.Length > 0 && Base64.IsValid(text));
        set => World.Preferences.SetText(RecordChessStore.OfUser(WaitingKey), string.Join(' ', value));
    }

    public void Upload(AddRecordChessbookRequest record)
    {
        var kept = Convert.ToBase64String(NetMessage.EncodeProto(record));
        // Stored before sending, so a failed upload loses nothing; Union keeps an identical record
        // just once.
        Waiting = Waiting.Union([kept]);
        Send(kept);
    }

    /// <summary>Asks about the oldest record that an earlier upload has left behind.</summary>
    public void OfferWaiting()
    {
        if (Waiting.Except(sent).FirstOrDefault() is not { } kept || Read(kept) is not { } record)
            return;
        var question = StrUtil.GetStr("棋谱“{0}”还未上传，现在上传吗？", NameOf(record));
        NewAlert.ShowAlert(question, AlertType.OK_CANCEL, answer =>
        {
            // Any answer but OK leads to a second question, and refusing that one leaves the
            // record waiting.
            if (answer == BaseBox.EnumButtonClick.OK)
                Send(kept);
            else
                NewAlert.Confirm(StrUtil.GetStr("删除后无法恢复，确定删除这份棋谱吗？"), () => Drop(kept)).DefaultToCancel();
        }, OkBtnText: StrUtil.GetStr("上传"), CancelBtnText: StrUtil.GetStr("删除"));
    }

    static AddRecordChessbookRequest? Read(string kept) => NetMessage.DecodeProto<AddRecordChessbookRequest>(Convert.FromBase64String(kept));

    static string NameOf(AddRecordChessbookRequest record) => $"{record.whitenick} VS {record.blacknick}";

    async void Send(string kept)
    {
        // Add returns false for a record already on its way, which keeps it from being sent twice
        // at once.
        if (Read(kept) is not { } record || !sent.Add(kept))
            return;
        var answer = await ChannelMgr.Inst.Ask<AddRecordChessbookRequest, AddRecordChessbookResponse>(
            this, (int)F_CHESSBOOK_MSG_ID.MTID_ADD_RECORD_CHESSBOOK, record, ServerType.CHESSBOOK_SVR).Quietly();
        // Removed whatever the answer is; otherwise the retry offered below would be turned away
        // by the check above.
        sent.Remove(kept);
        if (answer.Code == 0)
        {
            Drop(kept);
            Tips.Show(StrUtil.GetStr("棋谱已上传"));
            (SceneMgr.Inst.CurrentScene as ChessBook.NewChessBookListView)?.Lists.Controller.Reload();
            return;
        }
        Log.Error($"MTID_ADD_RECORD_CHESSBOOK result:{answer.Code}");
        NewAlert.Confirm(
            StrUtil.GetStr("棋谱“{0}”上传失败，已保存在本机", NameOf(record)),
            () => Send(kept), OkBtnText: StrUtil.GetStr("重试"), CancelBtnText: StrUtil.GetStr("稍后"));
    }

    void Drop(string kept) => Waiting = Waiting.Except([kept]);
}
