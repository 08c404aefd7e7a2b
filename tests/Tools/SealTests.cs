using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;
using System.Xml.Linq;
using Mochuan.Seal;

namespace Mochuan.Tests.Tools;

/// <summary>Reads a sealed bundle as macOS would.</summary>
public sealed class SealTests
{
    const int Page = 4096, End = 2 * Page + 100, TextCommand = 32, LastCommand = TextCommand + 72, SignatureCommand = LastCommand + 72;

    readonly string app = TestFolders.New();

    string Contents => Path.Combine(app, "Contents");

    [Fact]
    public void A_program_vouches_for_its_pages_and_for_the_list_of_its_files()
    {
        var library = CodeSignature.Sign(Unsigned(), "library", [], []);
        Write("MacOS/game", Unsigned());
        Write("MacOS/library.dylib", library);
        Write("Resources/icon.icns", [1, 2, 3]);
        Write("Info.plist", "<plist><dict><key>CFBundleExecutable</key><string>game</string><key>CFBundleIdentifier</key><string>org.game</string></dict></plist>"u8.ToArray());
        Bundle.Seal(app);

        var program = File.ReadAllBytes(Path.Combine(Contents, "MacOS/game"));
        var directory = DirectoryOf(program);
        var hashes = directory[Number(directory, 16)..].Chunk(32).ToList();
        Assert.Equal(program[..End].Chunk(Page).Select(SHA256.HashData), hashes);
        Assert.Equal(SHA256.HashData(File.ReadAllBytes(Path.Combine(Contents, "Info.plist"))), Belonging(1));
        Assert.Equal(SHA256.HashData(File.ReadAllBytes(Path.Combine(Contents, "_CodeSignature/CodeResources"))), Belonging(3));
        Assert.Equal(program.Length, End + BinaryPrimitives.ReadInt32LittleEndian(program.AsSpan(SignatureCommand + 12)));

        var list = XElement.Load(Path.Combine(Contents, "_CodeSignature/CodeResources")).Descendants("key").ToLookup(key => key.Value, key => (XElement)key.NextNode!);
        Assert.Contains(Convert.ToHexStringLower(SHA256.HashData(DirectoryOf(library))[..20]), Assert.Single(list["MacOS/library.dylib"]).Value);
        Assert.Contains(Convert.ToBase64String(SHA256.HashData([1, 2, 3])), list["Resources/icon.icns"].Last().Value);

        byte[] Belonging(int slot) => directory[(Number(directory, 16) - 32 * slot)..][..32];
    }

    [Theory]
    [InlineData("MacOS/settings.json")]
    [InlineData("notes.txt")]
    public void What_macOS_would_refuse_is_not_sealed(string stray)
    {
        Write("MacOS/game", Unsigned());
        Write(stray, new byte[100]);
        Write("Info.plist", "<plist><dict><key>CFBundleExecutable</key><string>game</string></dict></plist>"u8.ToArray());
        Assert.Throws<InvalidDataException>(() => Bundle.Seal(app));
    }

    /// <summary>The first blob of the signature, whose place stands in the file's head.</summary>
    static byte[] DirectoryOf(byte[] code)
    {
        var signature = code[BinaryPrimitives.ReadInt32LittleEndian(code.AsSpan(SignatureCommand + 8))..];
        var directory = signature[Number(signature, 16)..];
        return directory[..Number(directory, 4)];
    }

    static int Number(byte[] bytes, int at) => BinaryPrimitives.ReadInt32BigEndian(bytes.AsSpan(at));

    /// <summary>Code that has a place for a signature, and nothing there.</summary>
    static byte[] Unsigned()
    {
        var code = new byte[End];
        new Random(1).NextBytes(code.AsSpan(Page));
        Put(0, 0xfeedfacf);
        Put(16, 3);
        Segment(TextCommand, "__TEXT", 0, Page);
        Segment(LastCommand, "__LINKEDIT", Page, End - Page);
        Put(SignatureCommand, 0x1d);
        Put(SignatureCommand + 4, 16);
        Put(SignatureCommand + 8, End);
        return code;

        void Segment(int at, string name, uint from, uint size)
        {
            Put(at, 0x19);
            Put(at + 4, 72);
            Encoding.ASCII.GetBytes(name).CopyTo(code, at + 8);
            Put(at + 40, from);
            Put(at + 48, size);
        }

        void Put(int at, uint number) => BinaryPrimitives.WriteUInt32LittleEndian(code.AsSpan(at), number);
    }

    void Write(string file, byte[] bytes)
    {
        var path = Path.Combine(Contents, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, bytes);
    }
}
