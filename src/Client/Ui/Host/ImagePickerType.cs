namespace Mochuan.Client.Ui;

/// <summary>What a picture is picked for: the player's own picture, or a board to be recognised.</summary>
public enum ImagePickerType
{
    NULL = 0,
    ChangeHead = 1,
    PaiZhaoShuZi = 2,
}
