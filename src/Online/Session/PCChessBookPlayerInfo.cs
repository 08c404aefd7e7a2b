namespace Mochuan.Online;

/// <summary>The two players of the stored record that is being opened.</summary>
public sealed record PCChessBookPlayerInfo
{
    public string blackName { get; init; } = "";
    public long blackUid { get; init; }
    public string blackAvatar { get; init; } = "";
    public int blackGrade { get; init; }
    public int blackocc { get; init; }
    public int black_ye6 { get; init; }
    public int black_ai { get; init; }
    public int black_gender { get; init; }
    public int black_fc_grade { get; init; }

    public string whiteName { get; init; } = "";
    public long whiteUid { get; init; }
    public string whiteAvatar { get; init; } = "";
    public int whiteGrade { get; init; }
    public int whiteocc { get; init; }
    public int white_ye6 { get; init; }
    public int white_ai { get; init; }
    public int white_gender { get; init; }
    public int white_fc_grade { get; init; }

    public int clienttype { get; init; }
    public int additionalrule { get; init; }

    public User ToUser(StoneColor side)
    {
        var (name, uid, avatar, grade, occupation, ye6, ai, gender, flyCutterGrade) = side == StoneColor.SC_BLACK
            ? (blackName, blackUid, blackAvatar, blackGrade, blackocc, black_ye6, black_ai, black_gender, black_fc_grade)
            : (whiteName, whiteUid, whiteAvatar, whiteGrade, whiteocc, white_ye6, white_ai, white_gender, white_fc_grade);
        return new()
        {
            userName = name,
            englishname = name,
            uid = (uint)uid,
            avatar_url = avatar,
            dan = grade,
            occupation = occupation,
            ye6 = ye6,
            ai = ai,
            gender = (byte)gender,
            flyCutOccupation = flyCutterGrade,
        };
    }
}
