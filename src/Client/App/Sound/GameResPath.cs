namespace Mochuan.Client.App.Sound;

/// <summary>The names of the sounds.</summary>
public static class GameResPath
{
    // On the board
    public const string StoneSoundRes = "Audio/STONE0";
    public const string ChipOneRes = "Audio/ChipOne";
    public const string ChipMany = "Audio/ChipMany";
    public const string ChipAll = "Audio/ChipAll";

    // The clock
    public const string StartCountdown = "Audio/StartCountdown";
    public const string Left2Countdown = "Audio/Left2Countdown";
    public const string LastCountdown = "Audio/LastCountdown";

    // Announcements, answers and rewards
    public const string FocusGameNotice = "Audio/FocusGameNotice";
    public const string FlyCutAudio = "Audio/飞刀";
    public const string AnswerOk = "Audio/AnswerOk";
    public const string AnswerError = "Audio/AnswerError";
    public const string Fail = "Audio/fail";
    public const string AddCoin = "Audio/金币";
    public const string Paopao = "Audio/paopao";
    public const string CollectMoney = "Audio/CollectMoney";
    public const string TaskResult = "Audio/task";
    public const string Lotto_dial_start = "Audio/lotto_dial_start";
    public const string CameraClickRes = "Audio/camera_click";
    public const string FowerMusic = "Audio/FowerMusic";
    public const string DogMusic = "Audio/DogMusic";
    public const string Support = "Audio/support";
    public const string Yitiantulong = "Audio/yitiantulong";

    // A patron enters the room
    public const string Boeing = "Audio/boeing";
    public const string Water = "Audio/water";
    public const string Engine = "Audio/engine";

    // A button is pressed, and one among the rows of a list
    public const string ButtonClick = "Audio/button";
    public const string ScrollButtonClick = "Audio/scroll";

    public const string RoomMusicRes = "Audio/RoomMusic";

    /// <summary>A move that takes so many stones in a game.</summary>
    public static string CaptureSound(int stones) => stones switch
    {
        0 => StoneSoundRes,
        < 3 => ChipOneRes,
        < 16 => ChipMany,
        _ => ChipAll,
    };

    /// <summary>One of the last ten seconds.</summary>
    public static string CountSoundRes(int second) => $"Audio/{second}";
}
