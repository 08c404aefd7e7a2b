using System.Collections;
using System.Reflection;
using ProtoBuf;

namespace Mochuan.Tests.Practice;

/// <summary>Makes messages and values that no client would send. Among them are numbers from the service's own answers, which name real rooms, orders and people.</summary>
sealed class Nonsense(int seed)
{
    const int MostDepth = 4, MostKnown = 2_000, LongList = 300;

    static readonly long[] Numbers =
        [0, 1, 2, 3, 9, 19, 106, 10_000, -1, -10_000, int.MaxValue, int.MinValue, uint.MaxValue, long.MaxValue, long.MinValue];

    static readonly string[] Texts =
        ["", "0", "-1", "甲", "'; DROP TABLE balances; --", "../../practice.db", "(;", "(;SZ[19]B[zz];W[", "{\"a\":", "\0", new('长', 5_000)];

    static readonly MethodInfo Encode = typeof(NetMessage).GetMethod(nameof(NetMessage.EncodeProto))!;

    readonly List<long> known = [];

    public Random Chance { get; } = new(seed);

    public void Learn(long number)
    {
        if (known.Count < MostKnown)
            known.Add(number);
        else
            known[Chance.Next(MostKnown)] = number;
    }

    /// <summary>Notes the numbers of a message, whatever its type is.</summary>
    public void Learn(ReadOnlyMemory<byte> message)
    {
        try
        {
            using var reader = ProtoReader.State.Create(message, Wire.Instance);
            while (reader.ReadFieldHeader() > 0)
                if (reader.WireType == WireType.Varint)
                    Learn(reader.ReadInt64());
                else if (reader.WireType == WireType.String)
                    Learn(reader.AppendBytes(null));
                else
                    reader.SkipField();
        }
        catch (Exception error) when (error is ProtoException or EndOfStreamException or OverflowException)
        {
            // A text, not a message inside the message.
        }
    }

    public long Number() => known.Count > 0 && Chance.Next(2) == 0 ? known[Chance.Next(known.Count)] : Numbers[Chance.Next(Numbers.Length)];

    public string Text() => Chance.Next(3) == 0 ? $"{Number()}" : Texts[Chance.Next(Texts.Length)];

    public byte[] Bytes(int most)
    {
        var bytes = new byte[Chance.Next(most)];
        Chance.NextBytes(bytes);
        return bytes;
    }

    /// <summary>A message of this type as it is sent; now and then only its beginning.</summary>
    public byte[] Encoded(Type type)
    {
        var bytes = (byte[])Encode.MakeGenericMethod(type).Invoke(null, [Message(type, depth: 0)])!;
        return Chance.Next(15) == 0 ? bytes[..Chance.Next(bytes.Length + 1)] : bytes;
    }

    object Message(Type type, int depth)
    {
        var message = Activator.CreateInstance(type)!;
        foreach (var field in type.GetProperties().Where(field => field.IsDefined(typeof(ProtoMemberAttribute))))
            if (field.GetValue(message) is IList list and not byte[])
                Fill(list, field.PropertyType.GetGenericArguments()[0], depth);
            else if (Chance.Next(6) > 0)
                field.SetValue(message, Value(Nullable.GetUnderlyingType(field.PropertyType) ?? field.PropertyType, depth));
        return message;
    }

    void Fill(IList list, Type type, int depth)
    {
        for (var count = Chance.Next(40) == 0 ? LongList : Chance.Next(4); count > 0; count--)
            if (Value(type, depth) is { } item)
                list.Add(item);
    }

    object? Value(Type type, int depth)
    {
        unchecked
        {
            return Type.GetTypeCode(type) switch
            {
                _ when type.IsEnum => Enum.ToObject(type, Chance.Next(8) == 0 ? (int)Number() : AnyOf(Enum.GetValuesAsUnderlyingType(type))),
                _ when type == typeof(byte[]) => Bytes(100),
                TypeCode.Boolean => Chance.Next(2) == 0,
                TypeCode.Int32 => (int)Number(),
                TypeCode.UInt32 => (uint)Number(),
                TypeCode.Int64 => Number(),
                TypeCode.UInt64 => (ulong)Number(),
                TypeCode.Single => (float)Number(),
                TypeCode.Double => Chance.Next(5) == 0 ? double.NaN : (double)Number(),
                TypeCode.String => Text(),
                _ => depth < MostDepth ? Message(type, depth + 1) : null,
            };
        }
    }

    object AnyOf(Array choices) => choices.GetValue(Chance.Next(choices.Length))!;
}
