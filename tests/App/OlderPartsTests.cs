using System.Reflection.Emit;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;

namespace Mochuan.Tests.App;

/// <summary>
/// A folder named Older holds parts that no way in this client leads to. Nothing outside these folders calls them,
/// but for the lists of features, which enter what listens.
/// </summary>
public sealed class OlderPartsTests
{
    static readonly Dictionary<short, OpCode> Codes = typeof(OpCodes).GetFields().Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value);

    [Theory]
    [InlineData(typeof(AppRoot))]
    [InlineData(typeof(ChannelMgr))]
    [InlineData(typeof(NetMessage))]
    [InlineData(typeof(Mochuan.Practice.PracticeServer))]
    public void No_living_file_uses_an_older_part(Type of)
    {
        var path = of.Assembly.Location;
        using var library = new PEReader(File.OpenRead(path));
        using var symbols = MetadataReaderProvider.FromPortablePdbStream(File.OpenRead(Path.ChangeExtension(path, "pdb")));
        var (code, source) = (library.GetMetadataReader(), symbols.GetMetadataReader());
        var files = code.MethodDefinitions.ToDictionary(method => method, method =>
            source.GetMethodDebugInformation(method.ToDebugInformationHandle()) is { Document.IsNil: false } written
                ? source.GetString(source.GetDocument(written.Document).Name).Replace('\\', '/')
                : "");
        var uses = string.Join('\n', (
                   from caller in code.MethodDefinitions
                   where files[caller] is { Length: > 0 } file && !file.Contains("/Older/") && !Path.GetFileNameWithoutExtension(file).EndsWith("Feature") && !file.EndsWith("PracticeFeatures.cs")
                   from called in Calls(caller)
                   where files[called].Contains("/Older/") && !IsSharedConstructor(called)
                   select $"{Path.GetFileName(files[caller])}: {code.GetString(code.GetMethodDefinition(called).Name)} of {Path.GetFileName(files[called])}").Distinct().Order());
        Assert.True(uses.Length == 0, uses);

        // That of a class with halves on both sides is written where its first field has a value.
        bool IsSharedConstructor(MethodDefinitionHandle called) =>
            code.GetMethodDefinition(called) is var method && code.GetString(method.Name) == ".ctor"
                && code.GetTypeDefinition(method.GetDeclaringType()).GetMethods().Any(other => files[other].Length > 0 && !files[other].Contains("/Older/"));

        IEnumerable<MethodDefinitionHandle> Calls(MethodDefinitionHandle method)
        {
            if (code.GetMethodDefinition(method).RelativeVirtualAddress is not (not 0 and var address))
                yield break;
            var body = library.GetMethodBody(address).GetILReader();
            while (body.RemainingBytes > 0)
            {
                var first = body.ReadByte();
                var operation = Codes[first == 0xFE ? unchecked((short)(0xFE00 | body.ReadByte())) : first];
                switch (operation.OperandType)
                {
                    case OperandType.InlineMethod or OperandType.InlineTok:
                        var used = MetadataTokens.EntityHandle(body.ReadInt32());
                        if (used.Kind == HandleKind.MethodSpecification)
                            used = code.GetMethodSpecification((MethodSpecificationHandle)used).Method;
                        if (used.Kind == HandleKind.MethodDefinition)
                            yield return (MethodDefinitionHandle)used;
                        break;
                    case OperandType.InlineSwitch:
                        var places = body.ReadInt32();
                        body.Offset += 4 * places;
                        break;
                    case var operand:
                        body.Offset += operand switch
                        {
                            OperandType.InlineNone => 0,
                            OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                            OperandType.InlineVar => 2,
                            OperandType.InlineI8 or OperandType.InlineR => 8,
                            _ => 4,
                        };
                        break;
                }
            }
        }
    }
}
