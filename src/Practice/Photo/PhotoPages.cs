using static Mochuan.Rules.Model.RecognitionResult;

namespace Mochuan.Practice.Photo;

/// <summary>Takes photos of boards, reads them off the service's loop, counts the result and shows it behind a shared link.</summary>
public sealed class PhotoPages(PracticeContext practice)
{
    const int Unlimited = 10000, MostBytes = 2 << 20, MostAtOnce = 2;

    static readonly int[] Sizes = [9, 13, 19];

    /// <summary>The latest photo of each user. Its result is fetched within seconds, or the photo taken again.</summary>
    readonly Dictionary<long, (string Ticket, Task<string?> Board)> latest = [];

    readonly List<Task> reading = [];
    long tickets;

    public bool IsReading => reading.Exists(work => !work.IsCompleted);

    public static void AddTo(PracticeContext practice)
    {
        var pages = practice.Photos;
        practice.Web.Add("/judge/GetAutoRecognitionGoNum", _ => new JsonObject { ["result"] = 0, ["num"] = Unlimited });
        practice.Web.Add("/judge/AutoRecognitionGo_Multipart", pages.Submit);
        practice.Web.Add("/judge/AutoRecognitionGoResult_Multipart", pages.Result);
        practice.Web.AddAsync("/broadcast/positionaljudgement", pages.Count);
        practice.Web.AddHtml("/act/a20170110wq/index-photo.html", Shared);
    }

    static JsonObject Refuse(RecognitionResult code) => new() { ["result"] = (int)code };

    /// <summary>Column by column; null where the photo shows no board for sure.</summary>
    static string? Read(byte[] picture, int size) => new BoardReader(PointNet.Trained).Read(picture, size) is { } stones
        ? string.Concat(stones.Cast<StoneColor>().Select(stone => (int)stone))
        : null;

    static string Shared(WebCall call)
    {
        if (Sizes.Select(size => RecognisedBoard.Parse(call.Text("chess"), size)).FirstOrDefault(parsed => parsed is not null) is not { } board)
            return new Article("找不到这盘棋", "").Write(call.Language);
        var record = new ChessData();
        record.Init(board.ToRule());
        return new Article("墨川围棋-拍照数子", "", "围棋黑科技来袭！来自好友的拍照数子棋局分享。")
            .Write(call.Language, BoardPhoto.AddressOf(record.board.GetPieces(), board.Size));
    }

    JsonObject Submit(WebCall call)
    {
        if (Sender(call) is not { } user)
            return new() { ["result"] = LoginErrors.InvalidToken };
        var size = Array.Find(Sizes, size => size == call.Number("qipan"));
        if (size == 0 || call.File("picture") is not { Length: > 0 and <= MostBytes } picture)
            return Refuse(RecognitionFileParseFailed);
        reading.RemoveAll(work => work.IsCompleted);
        if (reading.Count >= MostAtOnce)
            return Refuse(ServerOverload);

        var (ticket, board) = latest[user.Uid] = ($"{++tickets}", Task.Run(() => Read(picture, size)));
        reading.Add(board);
        return new() { ["result"] = 0, ["Reserve"] = ticket, ["ReRequest"] = 0 };
    }

    JsonObject Result(WebCall call)
    {
        if (Sender(call) is not { } user)
            return new() { ["result"] = LoginErrors.InvalidToken };
        if (!latest.TryGetValue(user.Uid, out var photo) || photo.Ticket != call.Text("reserve"))
            return Refuse(RecognitionFileParseFailed);
        if (!photo.Board.IsCompleted)
            return Refuse(ServerFileNotExist);
        return photo.Board.Result is { } board
            ? new() { ["result"] = 0, ["Recognition"] = 0, ["QiChuan"] = board, ["PositionJudge"] = "", ["ShowStr"] = "" }
            : Refuse(NoPhotoBoard);
    }

    async Task<JsonNode> Count(WebCall call)
    {
        var (position, size) = (call.Text("statusstring"), call.Number("boardsize"));
        if (!Judgement.IsPosition(position, size))
            return new JsonObject { ["result"] = AiAnswers.BadPosition };
        var judgement = await practice.Judge.Of(position, (int)size, urgency: Urgency.Asked);
        return new JsonObject
        {
            ["result"] = 0,
            ["ChinaResultString"] = judgement.Owners,
            ["ShuZi"] = judgement.BlackArea.ToString(CultureInfo.InvariantCulture),
        };
    }

    Account? Sender(WebCall call) => practice.Web.UserOf(call, tokenField: "webskey");
}
