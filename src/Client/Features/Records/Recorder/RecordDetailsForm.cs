using Avalonia.Controls;
using Avalonia.Threading;

namespace Mochuan.Client.Features.Records;

/// <summary>The fields for the names and the title, which both sheets of the recorder hold under the name Details.</summary>
sealed class RecordDetailsForm
{
    readonly TextBox black, white, title;

    /// <param name="confirm">Runs on Enter in a field.</param>
    public RecordDetailsForm(Template sheet, Action confirm)
    {
        var form = sheet.Child<Template>("Details");
        (black, white, title) = (Field("BlackName"), Field("WhiteName"), Field("Remarks"));
        // Later than the recorder's board, which takes the focus when both open at once.
        black.Loaded += (_, _) => Dispatcher.UIThread.Post(() => black.Focus());

        TextBox Field(string name)
        {
            var field = form.Child<TextBox>(name);
            field.OnEnter(confirm);
            return field;
        }
    }

    public RecordDetails Details
    {
        get => new(black.Text ?? "", white.Text ?? "", title.Text ?? "");
        set => (black.Text, white.Text, title.Text) = value;
    }
}
