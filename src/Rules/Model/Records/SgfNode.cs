namespace Mochuan.Rules.Model;

/// <summary>One node of a record's text: its properties in order, and the nodes that may follow it.</summary>
/// <remarks>
/// Records come from every kind of program, and many are cut off or hold unescaped brackets in their comments. Whatever
/// can be read is read.
/// </remarks>
sealed class SgfNode(bool inBrackets)
{
    /// <summary>Limit on nested variations; reading stops there.</summary>
    const int DeepestVariation = 500;

    /// <summary>How far on a comment with an open bracket may still be closed.</summary>
    const int LongestLookahead = 4000;

    /// <summary>The node opens a variation with "(" rather than going on with the line before it.</summary>
    public bool inBrackets { get; } = inBrackets;
    public List<(string name, string value)> properties { get; } = [];
    public List<SgfNode> next { get; } = [];

    /// <summary>The first record of a text, below a node for what stands before it.</summary>
    public static SgfNode Parse(string text)
    {
        var top = new SgfNode(inBrackets: false);
        var node = top;
        var opened = new Stack<SgfNode>();
        var bracket = false;
        var name = "";
        for (var i = 0; i < text.Length; i++)
        {
            switch (text[i])
            {
                case '(' when opened.Count == DeepestVariation:
                    return top;
                case '(':
                    opened.Push(node);
                    bracket = true;
                    break;
                case ')' when opened.TryPop(out var parent):
                    node = parent;
                    break;
                case ';':
                    var child = new SgfNode(bracket);
                    node.next.Add(child);
                    node = child;
                    bracket = false;
                    break;
                case '[':
                    var end = ValueEnd(text, i + 1);
                    node.properties.Add((name, text[(i + 1)..end]));
                    i = end;
                    break;
                case >= 'A' and <= 'Z':
                    var start = i;
                    while (i + 1 < text.Length && char.IsAsciiLetter(text[i + 1]))
                        i++;
                    name = text[start..(i + 1)];
                    break;
            }
        }
        return top;
    }

    /// <summary>
    /// Where a value ends: at the bracket that closes it, with something after it that can follow a value. Comments
    /// hold brackets of their own, in pairs ("[2f5446]...[-]") or not.
    /// </summary>
    static int ValueEnd(string text, int start)
    {
        int open = 0, likely = -1;
        for (var i = start; i < text.Length && (likely < 0 || i < likely + LongestLookahead); i++)
        {
            // A bracket behind a backslash mostly belongs to the text, but the service's own records escape nothing.
            var escaped = text[i] == '\\' && ++i < text.Length;
            if (i == text.Length)
                break;
            if (text[i] == '[' && !escaped)
                open++;
            else if (text[i] == ']')
            {
                var follower = Follower(text, i + 1);
                if (!escaped && (open == 0 && follower != 'x' || follower == ';'))
                    return open == 0 || likely < 0 ? i : likely;
                if (follower != 'x' && likely < 0)
                    likely = i;
                open = Math.Max(0, open - 1);
            }
        }
        return likely < 0 ? text.Length : likely;
    }

    /// <summary>What comes after a closing bracket: ';' for a node or the end, another sign, or 'x' for ordinary text.</summary>
    static char Follower(string text, int i)
    {
        while (i < text.Length && char.IsWhiteSpace(text[i]))
            i++;
        if (i >= text.Length)
            return ';';
        if (text[i] is ';' or '(' or ')' or '[')
            return text[i];
        var name = i;
        while (i < text.Length && char.IsAsciiLetterUpper(text[i]))
            i++;
        return i > name && i < text.Length && text[i] == '[' ? 'A' : 'x';
    }

    /// <summary>This node and all that follow it, in the order of the text.</summary>
    public IEnumerable<SgfNode> AllNodes()
    {
        var waiting = new Stack<SgfNode>([this]);
        while (waiting.TryPop(out var node))
        {
            yield return node;
            for (var i = node.next.Count - 1; i >= 0; i--)
                waiting.Push(node.next[i]);
        }
    }

    /// <summary>Has a property. UTF-16 that was decoded as UTF-8 seems to have some, but their values hold null characters.</summary>
    public bool IsReadable => properties.Exists(property => property.name != "" && !property.value.Contains('\0'));

    public bool HasMove => properties.Exists(property => property.name is "B" or "W" && property.value != "");

    /// <summary>The first whole number in a value, or 0.</summary>
    public static int Integer(string value)
    {
        var start = value.AsSpan().IndexOfAnyInRange('0', '9');
        if (start < 0)
            return 0;
        var end = start;
        while (end < value.Length && char.IsAsciiDigit(value[end]))
            end++;
        int.TryParse(value.AsSpan(start..end), CultureInfo.InvariantCulture, out var number);
        return start > 0 && value[start - 1] == '-' ? -number : number;
    }
}
