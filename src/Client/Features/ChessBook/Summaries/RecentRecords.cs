namespace Mochuan.Client.Features.ChessBook;

/// <summary>The records opened last, newest first, in the settings file: ";" between records and "|" between their fields.</summary>
public static class RecentRecords
{
    const int LeastFields = 18, MostRecords = 100;

    /// <summary>A damaged record is left out.</summary>
    public static List<PCChessBook> InitZuijin() =>
        [.. XmlSetting.Inst.Zuijin.Split(';').Select(record => record.Split('|')).Where(fields => fields.Length >= LeastFields).Select(Read)];

    public static void SaveChessBookList(PCChessBook record) =>
        XmlSetting.Inst.Zuijin = string.Join(';', InitZuijin().Where(other => other._id != record._id).Prepend(record).Take(MostRecords).Select(Write));

    static PCChessBook Read(string[] fields)
    {
        return new(Number(0), Player(1), Player(6))
        {
            _winner = (int)Number(11),
            _points = (int)Number(12),
            _gameType = Enum.TryParse<PCChessBookType>(fields[13], out var type) ? type : default,
            _rounds = (int)Number(14),
            _rulefirstsel = (int)Number(15),
            _date = fields[16],
            _desc = fields[17],
            isFavorate = fields.ElementAtOrDefault(18) == bool.TrueString,
            commenttype = (int)Number(19),
        };

        long Number(int place) => Numbers.Read<long>(fields.ElementAtOrDefault(place)) ?? 0;

        ChessBookPlayer Player(int first) => new(Number(first), (int)Number(first + 1), fields[first + 2], fields[first + 3], (int)Number(first + 4));
    }

    static string Write(PCChessBook record)
    {
        object[] fields =
        [
            record._id, .. Player(record.Black), .. Player(record.White), record._winner, record._points, record._gameType,
            record._rounds, record._rulefirstsel, record._date, record._desc, record.isFavorate, record.commenttype,
        ];
        return string.Join('|', fields.Select(field => WithoutSeparators(Convert.ToString(field, CultureInfo.InvariantCulture)!)));

        static object[] Player(ChessBookPlayer player) => [player.Uid, player.Grade, player.Nickname, player.Username, player.Country];
    }

    /// <summary>Names and titles come from other players.</summary>
    static string WithoutSeparators(string text) => string.Concat(text.Select(letter => letter is '|' or ';' or < ' ' ? ' ' : letter));
}
