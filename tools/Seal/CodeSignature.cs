/*
 * Reads and writes the signatures embedded in 64-bit Mach-O files. Sign drops the old signature,
 * corrects the headers for the new size, hashes the pages and appends a signature without a
 * certificate; HashesOf gives the short hashes by which signed code is recognised. Both find their
 * way through Commands, which walks the load commands, so the file must already have a signature
 * command. Fields of the program are little-endian, those of the signature and of the header over
 * several processors big-endian.
 */
using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;

namespace Mochuan.Seal;

/// <summary>The signature at the end of a program or library for macOS: the hashes of its pages, and of what belongs to it.</summary>
public static class CodeSignature
{
    /// <summary>
    /// HeaderSize is what Sign writes before the title: 8 bytes from Blob, 28 for seven numbers, 4
    /// single bytes and 48 for twelve more numbers. A field added there changes it.
    /// </summary>
    const int PageBits = 12, Page = 1 << PageBits, SegmentPage = 0x4000, HashSize = 32, HeaderSize = 88, ShortHash = 20;
    const uint ManyKinds = 0xcafebabe, Program = 0xfeedfacf, Segment = 0x19, SignatureCommand = 0x1d;
    const uint Whole = 0xfade0cc0, Directory = 0xfade0c02, Requirements = 0xfade0c01, Certificates = 0xfade0b01;
    const uint RequirementsSlot = 2, FirstAlternative = 0x1000, CertificatesSlot = 0x10000;
    const uint NoCertificate = 2, Sha256 = 2, MainProgram = 1;

    /// <summary>One for each kind of processor: by it the system knows code again.</summary>
    public static IEnumerable<byte[]> HashesOf(byte[] file)
    {
        if (BinaryPrimitives.ReadUInt32BigEndian(file) != ManyKinds)
            return [HashOf(file)];
        // Entries of 20 bytes follow an 8-byte head. Each program is cut out because the offsets
        // inside it count from its own start.
        return from kind in Enumerable.Range(0, (int)Big(file, 4))
               let entry = 8 + 20 * kind
               select HashOf(file.AsSpan((int)Big(file, entry + 8), (int)Big(file, entry + 12)).ToArray());
    }

    /// <summary>Signs a program anew, with the hashes of its bundle's description and list of files.</summary>
    public static byte[] Sign(byte[] program, string name, byte[] info, byte[] resources)
    {
        var place = Command(program, SignatureCommand);
        var (text, last) = (SegmentNamed(program, "__TEXT"), SegmentNamed(program, "__LINKEDIT"));
        // The old signature starts here, and nothing from here on is kept.
        var end = (int)Little(program, place + 8);
        // Rounds up: 10000 bytes make 3 pages, the last hashed over its 1808 bytes only.
        var (pages, title) = ((end + Page - 1) / Page, Encoding.UTF8.GetBytes(name + '\0'));
        var requirements = Blob(Requirements, Bytes(0));
        // The format counts these slots backwards from the first page hash, info being 1,
        // requirements 2 and resources 3, so the order is fixed.
        byte[][] belongings = [resources, requirements, info];

        var directorySize = HeaderSize + title.Length + (belongings.Length + pages) * HashSize;
        // Needed before hashing, since it is written into the first page. The 12 and 3 * 8 are the
        // head and index that Join makes, the 8 an empty certificate blob. Rounding up to 16
        // leaves spare bytes that stay zero.
        var size = (12 + 3 * 8 + directorySize + requirements.Length + 8 + 15) & ~15;
        var signed = new byte[end + size];
        program.AsSpan(0, end).CopyTo(signed);
        // These stand in the first page, and so must be right before it is hashed.
        Write(signed, place + 12, (uint)size);
        // The segment must reach the end of the new file. Its size in memory is rounded up to
        // whole segment pages: 20000 becomes 32768.
        var fileSize = end + size - (long)Long(program, last + 40);
        BinaryPrimitives.WriteInt64LittleEndian(signed.AsSpan(last + 48), fileSize);
        BinaryPrimitives.WriteInt64LittleEndian(signed.AsSpan(last + 32), (fileSize + SegmentPage - 1) / SegmentPage * SegmentPage);

        var hashes = belongings.Select(SHA256.HashData)
            .Concat(Enumerable.Range(0, pages).Select(page => SHA256.HashData(signed.AsSpan(page * Page, Math.Min(Page, end - page * Page)))))
            .SelectMany(hash => hash);
        // The third number is the offset of the first page hash, behind those of the belongings.
        var directory = Blob(Directory, [
            .. Bytes(0x20400, NoCertificate, (uint)(HeaderSize + title.Length + belongings.Length * HashSize), HeaderSize, (uint)belongings.Length, (uint)pages, (uint)end),
            HashSize, (byte)Sha256, 0, PageBits,
            .. Bytes(0, 0, 0, 0, 0, 0),
            .. Bytes(0, (uint)Long(program, text + 40), 0, (uint)Long(program, text + 48), 0, MainProgram),
            .. title, .. hashes]);
        Join((0, directory), (RequirementsSlot, requirements), (CertificatesSlot, Blob(Certificates, []))).CopyTo(signed, end);
        return signed;
    }

    /// <summary>Of several hashes of the same code, the system goes by the strongest.</summary>
    static byte[] HashOf(byte[] code)
    {
        var start = (int)Little(code, Command(code, SignatureCommand) + 8);
        // Offsets in the index count from the start of the signature, and a blob's length stands 4
        // bytes into it.
        var directories =
            from entry in Enumerable.Range(0, (int)Big(code, start + 8))
            let slot = Big(code, start + 12 + 8 * entry)
            where slot is 0 or >= FirstAlternative and < CertificatesSlot
            let at = start + (int)Big(code, start + 16 + 8 * entry)
            select code[at..(at + (int)Big(code, at + 4))];
        // Byte 37 is the kind of hash: Blob's 8 bytes, seven numbers and the hash size come before
        // it.
        var strongest = directories.MaxBy(directory => directory[37])!;
        // Either way the result has 20 bytes.
        return strongest[37] == Sha256 ? SHA256.HashData(strongest)[..ShortHash] : SHA1.HashData(strongest);
    }

    static byte[] Join(params (uint Slot, byte[] Blob)[] parts)
    {
        // Offsets include the 8 bytes that Blob puts in front: with three parts the first lies at
        // 12 + 24 = 36.
        var offset = 12 + 8 * parts.Length;
        var index = new List<byte>(Bytes((uint)parts.Length));
        foreach (var (slot, blob) in parts)
        {
            index.AddRange(Bytes(slot, (uint)offset));
            offset += blob.Length;
        }
        return Blob(Whole, [.. index, .. parts.SelectMany(part => part.Blob)]);
    }

    /// <summary>
    /// The length counts its own 8-byte head.
    /// </summary>
    static byte[] Blob(uint kind, byte[] content) => [.. Bytes(kind, (uint)content.Length + 8), .. content];

    /// <summary>
    /// Reversing first makes a little-endian machine write big-endian bytes.
    /// </summary>
    static byte[] Bytes(params uint[] numbers) => [.. numbers.SelectMany(number => BitConverter.GetBytes(BinaryPrimitives.ReverseEndianness(number)))];

    static int SegmentNamed(byte[] program, string name) =>
        Commands(program).First(at => Little(program, at) == Segment && Encoding.ASCII.GetString(program, at + 8, 16).TrimEnd('\0') == name);

    /// <summary>
    /// Commands start at 32, so -1 can only mean that none was found.
    /// </summary>
    static int Command(byte[] program, uint kind) => Commands(program).Where(at => Little(program, at) == kind).DefaultIfEmpty(-1).First() is > 0 and var at
        ? at
        : throw new InvalidDataException("A program or library has no signature yet, which needs a place in its head.");

    /// <summary>
    /// An iterator, so the check of the first number runs when a caller starts to enumerate. Each
    /// command states its own length, which leads to the next.
    /// </summary>
    static IEnumerable<int> Commands(byte[] program)
    {
        if (Little(program, 0) != Program)
            throw new InvalidDataException("What lies beside the program is no code for macOS.");
        for (var (at, left) = (32, Little(program, 16)); left > 0; left--)
        {
            yield return at;
            at += (int)Little(program, at + 4);
        }
    }

    static uint Little(byte[] bytes, int at) => BinaryPrimitives.ReadUInt32LittleEndian(bytes.AsSpan(at));

    static ulong Long(byte[] bytes, int at) => BinaryPrimitives.ReadUInt64LittleEndian(bytes.AsSpan(at));

    static uint Big(byte[] bytes, int at) => BinaryPrimitives.ReadUInt32BigEndian(bytes.AsSpan(at));

    static void Write(byte[] bytes, int at, uint number) => BinaryPrimitives.WriteUInt32LittleEndian(bytes.AsSpan(at), number);
}
