namespace Mochuan.Online.Web;

/// <summary>What can be played: fields of the game-server manager, in the groups that the play-mode screens show.</summary>
public static class PlayTypeItem
{
    public enum ChoiceSceneType
    {
        Board_19 = 0,
        Board9_13 = 100,
        New_Board_19 = 201,
        New_Board_9_13 = 300,

        /// <summary>13 and 9 lines for dan players.</summary>
        Board9_13_Grade_1 = 400,

        /// <summary>13 and 9 lines for beginners.</summary>
        Board9_13_Grade_new = 450,
        SihuoTiScene = 500,
        FlyCut = 1001,
    }

    /// <summary>One group, in the order of the configuration.</summary>
    public sealed class SceneTypeInfos
    {
        public ChoiceSceneType roadType { get; set; }

        public List<PlayTypeInfo> typeInfos { get; } = [];
    }

    /// <summary>One field on which a player can be matched. Times are in seconds.</summary>
    public sealed class PlayTypeInfo
    {
        /// <summary>The place that the configuration gives; the lists keep the order of the file.</summary>
        public int Index { get; init; }

        /// <summary>The field that automatic matching asks for.</summary>
        public int SceneID { get; init; }

        public int OldIndex { get; init; } = -1;

        public string TitleDes { get; init; } = "";

        public string RuleDes { get; init; } = "";

        /// <summary>Text of the corner badge, which shows while <see cref="FixtureStyle"/> is 1.</summary>
        public string FixtureDes { get; init; } = "";

        public int FixtureImgLen { get; init; }

        public int FixtureStyle { get; init; }

        public int PlayTypeStyle { get; init; }

        public int ItemBGStyle { get; init; }

        public int BoardNum { get; init; }

        /// <summary>The kind of game on the matching screen; without one it is named by its board.</summary>
        public string CombatDes { get; init; } = "";

        public int JuShi { get; init; }

        public int DuMiao { get; init; }

        public int OverTimeCount { get; init; }

        /// <summary>Where problems are played: how many there are, the seconds for each, and their kind.</summary>
        public int TotalNum { get; init; }

        public int TimePerQuestion { get; init; }

        public int LADType { get; init; }

        public string UseTime { get; init; } = "";

        /// <summary>Entry fee and prize of a fly-cutter field.</summary>
        public string Pay { get; init; } = "";

        public string Win { get; init; } = "";

        /// <summary>Players on this field now.</summary>
        public int OnlineNum { get; set; }
    }
}
