namespace Mochuan.Rules.Model;

/// <summary>How far a game with mines has come.</summary>
public enum ProtoLandMineStage
{
    PlayState_Unknown = 0,
    PlayState_LayMine = 100,
    PlayState_PlayChess = 200,
    PlayState_GameEnd = 300,
}
