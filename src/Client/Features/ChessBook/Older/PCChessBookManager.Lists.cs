namespace Mochuan.Client.Features.ChessBook;

/// <summary>Reads the older text form of a list.</summary>
public sealed partial class PCChessBookManager
{
    const int FieldsOfRecord = 22;

    public List<PCChessBook> pcChessBookList { get; } = [];

    /// <summary>The records of another player.</summary>
    public List<PCChessBook> otherChessBookList { get; } = [];

    /// <summary>Avatar addresses by uid; the first one told stays.</summary>
    public Dictionary<long, string> UidHeaderUrlDic { get; } = [];

    /// <summary>Adds the records of a list text that are not known yet. A broken record is skipped; an empty one ends the text.</summary>
    public void AddData(string text)
    {
        var records = text[Math.Min(1, text.Length)..].Replace("[qivwq_qp]", "").Replace("[qivwq_end]", "").Split("[qivwq_game_detail_list]");
        foreach (var fields in records.Select(record => record.Split("[qivwq_game_detail]")).TakeWhile(fields => fields.Length > 1))
            if (Read(fields) is { } book && FindChessbookByid(book._id) is null)
                pcChessBookList.Add(book);
    }

    public PCChessBook? FindChessbookByid(long id) => pcChessBookList.Find(book => book._id == id);

    public PCChessBook? FindOtherChessbookByid(long id) => otherChessBookList.Find(book => book._id == id);

    public void Reset() => pcChessBookList.Clear();

    /// <summary>Gives a player's avatar to all of that player's records. A negative number stands for a picture of the player's own.</summary>
    public void AddHeaderUrl(long userid, int avatar, string avatarMd5)
    {
        avatar = Math.Max(avatar, ProfileTerms.OwnPicture);
        foreach (var (index, book) in pcChessBookList.ToArray().Index())
            pcChessBookList[index] = book with { Black = WithAvatar(book.Black), White = WithAvatar(book.White) };
        UidHeaderUrlDic.TryAdd(userid, UserInfoHelp.GetUserAvatarUrl(userid, avatar, avatarMd5));

        ChessBookPlayer WithAvatar(ChessBookPlayer player) => player.Uid == userid ? player with { Avatar = avatar, AvatarMd5 = avatarMd5 } : player;
    }

    static PCChessBook? Read(string[] fields)
    {
        if (fields.Length < FieldsOfRecord || Number(0) <= 0)
            return null;
        return new(Number(0), Player(1), Player(6))
        {
            _winner = (int)Number(11),
            _points = (int)Number(12),
            _gameType = (PCChessBookType)Number(13),
            _rounds = (int)Number(14),
            _rulefirstsel = (int)Number(17),
            _date = fields[20],
            _desc = fields[21],
        };

        long Number(int place) => Numbers.Read<long>(fields[place]) ?? 0;

        ChessBookPlayer Player(int first) => new(
            Uid: Number(first),
            Grade: (int)Number(first + 1),
            Nickname: fields[Number(first + 4) == CountryCode.CC_CN ? first + 2 : first + 3],
            Username: fields[first + 3],
            Country: (int)Number(first + 4));
    }
}
