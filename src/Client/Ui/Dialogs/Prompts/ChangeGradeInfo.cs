namespace Mochuan.Client.Ui.Dialogs;

/// <summary>The change card that is being used, and whether it changes the grade or the fly-cutter title.</summary>
public sealed record ChangeGradeInfo(ProductDetailsOpenType type, int item_id);
