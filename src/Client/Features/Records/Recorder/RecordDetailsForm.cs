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
        get => new(Text(black), Text(white), Text(title));
        set => (black.Text, white.Text, title.Text) = value;
    }

    /// <summary>False for names that cannot be uploaded: says why, marks them and goes to the first.</summary>
    public bool Check(bool mayBeEmpty = false)
    {
        if (Details.Complaint(mayBeEmpty) is not { Length: > 0 } complaint)
            return true;
        Tips.Show(complaint);
        foreach (var name in new[] { white, black }.Where(name => RecordDetails.ComplianceTesting(Text(name), mayBeEmpty).Length > 0))
        {
            name.MarkWrong();
            name.Focus();
        }
        return false;
    }

    static string Text(TextBox field) => field.Text?.Trim() ?? "";
}
