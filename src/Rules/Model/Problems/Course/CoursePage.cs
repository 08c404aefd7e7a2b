namespace Mochuan.Rules.Model;

/// <summary>One problem of a collection: a question with its answer, or a lesson without one.</summary>
public sealed partial class CoursePage
{
    const int UsualSize = 9;

    readonly SgfNode node;

    /// <param name="text">The properties of one node.</param>
    public CoursePage(string text)
    {
        node = SgfNode.Parse(";" + text).next[0];
        BoardSize = SgfNode.Integer(Value("SZ")) is > 0 and var size ? size : UsualSize;
        var reader = new LineReader(BoardSize, columnFirst: true);
        var carrier = new SetPiece();
        reader.AddStones(node, Stones);
        reader.AddMarks(node, carrier);
        Marks = carrier.referencePoints;
    }

    public int BoardSize { get; }

    public vector<SetPiece> Stones { get; } = new();

    public vector<ReferencePoint> Marks { get; }

    /// <summary>Points with a text that explains them.</summary>
    public IEnumerable<(int x, int y, string context)> ExplainPoints =>
        from property in node.properties
        where property is ("EX", [_, _, ':', ..])
        select (property.value[0] - 'a', property.value[1] - 'a', property.value[3..]);

    public string Comment => Value("C");

    /// <summary>The comment without the colours that it names.</summary>
    public string Words => Colours().Replace(Comment, "");

    /// <summary>Empty for a lesson.</summary>
    public string Answer => Value("AQ");

    public StoneColor Sente => Value("SE") switch { "B" or "b" => StoneColor.SC_BLACK, "W" or "w" => StoneColor.SC_WHITE, _ => StoneColor.SC_NONE };

    public bool IsCorrect(string answer) => Answer != "" && answer == Answer;

    [GeneratedRegex(@"\[(?:[0-9a-f]{6}|-)\]")]
    private static partial Regex Colours();

    string Value(string tag) => node.properties.Find(property => property.name == tag).value ?? "";
}
