namespace Mochuan.Rules.Model;

/// <summary>One player of a game, or its commentator.</summary>
public partial record PlayerInfo
{
    public const int UNGRADED = -8;

    public long id { get; set; } = -1;
    public string username { get; set; } = "";
    public string nickname { get; set; } = "";

    /// <summary>The nickname as the server sends it, before any local change.</summary>
    public string _origin_nickname { get; set; } = "";

    /// <summary>The number of a <see cref="Grade"/>.</summary>
    public int grade { get; set; } = UNGRADED;

    /// <summary>The server's own text for a fly-cutter grade.</summary>
    public string grade_dec { get; set; } = "";
    public int country { get; set; }
    public int gender { get; set; }
    public int avatar { get; set; }
    public string avatar_md5 { get; set; } = "";
    public string avatar_url { get; set; } = "";
    public int occupation { get; set; }
    public int ai { get; set; }
    public int ye6 { get; set; }
    public virtual int member_type { get; set; }
    public long member_expire_time { get; set; }
    public int fly_cutter_left_num { get; set; }
    public int fly_cutter_status { get; set; }
    public int fly_occupation { get; set; }
}
