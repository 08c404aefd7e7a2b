namespace Mochuan.Client.Model;

/// <summary>A mark that is shown with a move; the character is the label of a letter mark.</summary>
public sealed record ReferencePoint(int x, int y, ReferencePointType type, char character = '\0');
