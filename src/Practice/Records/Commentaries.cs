namespace Mochuan.Practice.Records;

/// <summary>Notes for beginners on the openings of some house games, one for each move from the first on.</summary>
static class Commentaries
{
    static readonly Note
        Star = new("星位：一手占角，重视速度和外势。"),
        Komoku = new("小目：比星位低一路，更重实地。"),
        LowApproach = new("小飞挂角，不让对方轻松守角。"),
        HighApproach = new("一间高挂，位置高，便于向中腹发展。"),
        Attach = new("托，从下面争取角上的实地。"),
        Hane = new("扳，挡住对方的去路。"),
        DrawBack = new("退回一路，棋形坚实。"),
        Connect = new("粘住断点，不留后患。"),
        Jump = new("跳，比一步一步地长走得更快。"),
        Extend = new("沿边开拆，建立根据地。"),
        Elsewhere = new("脱先，抢占别处的大场。"),
        Answer = new("小飞应，稳健地守住一边。");

    /// <summary>For the last move, at which a record opens.</summary>
    public const string Ending = "终局。本局讲解的是布局，请回到第一手看起。";

    const string AlsoGood = "下一手这样下，也是常见的定式。";

    /// <summary>By the game's place in the file of house games, which is its id.</summary>
    static readonly Dictionary<long, Note[]> ByGame = new()
    {
        [1] =
        [
            Star, Komoku, Komoku,
            LowApproach.Or(";W[pp];B[co]", "下一手若占空角，对方就守到了角。"),
            Elsewhere.Or(";B[ep];W[ck]", "下一手小尖最坚实，双方各自安定。"),
            new("飞压，把对方压在低位，自己取外势。"),
            new Note("在三路爬，先得实地。").Or(";B[dp];W[do];B[eo]", "下一手若冲断，就会形成战斗。"),
            Jump.Or(";W[fp];B[gq]", AlsoGood),
            new("再爬一手，同时瞄着对方的断点。"),
            Connect, Jump, Extend,
            HighApproach.Or(";B[ce];W[ed]", AlsoGood),
            Attach, Hane, DrawBack,
            Connect.Or(";B[dg];W[fc]", "下一手用虎补断，眼形更丰富。"),
            Jump, Extend,
        ],
        [2] =
        [
            Star, new("目外：偏向一边，把角留给以后。"), Star, Komoku,
            HighApproach.Or(";B[qo];W[op]", AlsoGood),
            Attach, Hane, DrawBack,
            Connect.Or(";B[pm];W[nq];B[qi]", "下一手用虎补断，眼形更丰富。"),
            Jump, Extend, Extend,
            new("进三三，直接取角。"),
            new("飞罩，把对方封在角里。"),
            new("二路小飞，扩大眼位。"),
            LowApproach,
            Answer.Or(";B[pf];W[jc]", AlsoGood),
            new("飞进角，先得一些实地。"),
            new("尖三三，守住角上的根据。"),
            Extend,
        ],
        [5] =
        [
            Star, Star, new("二连星，两个星位互相呼应。"), Komoku,
            LowApproach.Or(";B[de];W[ce];B[cf];W[cd]", AlsoGood),
            new("尖顶，护住角地，也让对方变重。"),
            new("长起来，不能让对方扳到头。"),
            LowApproach,
            Elsewhere.Or(";B[qf];W[pb];B[qc];W[kc]", AlsoGood),
            HighApproach, Jump, Attach, Hane, DrawBack,
            new("立下，确保角上的实地。"),
            Extend,
        ],
    };

    public static IReadOnlyList<Note> Of(PlayedGame game) => ByGame.GetValueOrDefault(game.Id, []);

    /// <param name="Variation">What could have been played in its place; clients offer it one move earlier.</param>
    public sealed record Note(string Text, (string Moves, string Text)? Variation = null)
    {
        public Note Or(string moves, string text) => this with { Variation = (moves, text) };
    }
}
