namespace Mochuan.Client.Features.Records;

/// <summary>Where the recorder was opened. From a game or a stored record it begins empty, and keeps nothing on the device.</summary>
public enum ShowRecordChessSource
{
    recordchess = 0,
    live = 1,
    chessbook = 2,
}
