using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Engine;

/// <summary>Writes plain values into a growing piece of memory.</summary>
public sealed class StoredWriter
{
    byte[] bytes = new byte[256];

    public int Length { get; private set; }
    public ReadOnlySpan<byte> Written => bytes.AsSpan(0, Length);

    /// <summary>A number from 0 up, in as few bytes as it needs.</summary>
    public void Count(int value)
    {
        var left = (uint)value;
        for (; left >= 128; left >>= 7)
            Take(1)[0] = (byte)(left | 128);
        Take(1)[0] = (byte)left;
    }

    public void Raw<T>(T value)
    {
        ref var target = ref MemoryMarshal.GetReference(Take(Unsafe.SizeOf<T>()));
        Unsafe.WriteUnaligned(ref target, value);
    }

    public void Bytes(ReadOnlySpan<byte> value) => value.CopyTo(Take(value.Length));

    public void Text(string value)
    {
        var utf8 = Encoding.UTF8.GetBytes(value);
        Count(utf8.Length);
        Bytes(utf8);
    }

    Span<byte> Take(int count)
    {
        if (Length + count > bytes.Length)
            Array.Resize(ref bytes, Math.Max(bytes.Length * 2, Length + count));
        Length += count;
        return bytes.AsSpan(Length - count, count);
    }
}

/// <summary>Reads what <see cref="StoredWriter"/> wrote. Damaged data ends in a <see cref="ContentException"/>.</summary>
public sealed class StoredReader(ReadOnlyMemory<byte> memory)
{
    public int Position { get; set; }
    public int Left => memory.Length - Position;

    public int Count()
    {
        var value = 0u;
        for (var shift = 0; shift < 35; shift += 7)
        {
            var next = Take(1)[0];
            value |= (uint)(next & 127) << shift;
            if (next < 128)
                return value <= int.MaxValue ? (int)value : throw Damaged();
        }
        throw Damaged();
    }

    /// <summary>The number of items that follow, each at least one byte long: a damaged number can't ask for endless memory.</summary>
    public int Items()
    {
        var count = Count();
        return count <= Left ? count : throw Damaged();
    }

    /// <summary>The same for a collection that may be missing, which gives -1.</summary>
    public int ItemsOrMissing()
    {
        var count = Count() - 1;
        return count <= Left ? count : throw Damaged();
    }

    public T Raw<T>() => Unsafe.ReadUnaligned<T>(ref MemoryMarshal.GetReference(Take(Unsafe.SizeOf<T>())));

    public ReadOnlySpan<byte> Take(int count)
    {
        if ((uint)count > (uint)Left)
            throw Damaged();
        Position += count;
        return memory.Span.Slice(Position - count, count);
    }

    /// <summary>The same, for those who look at the bytes later.</summary>
    public ReadOnlyMemory<byte> TakeMemory(int count)
    {
        Take(count);
        return memory.Slice(Position - count, count);
    }

    public string Text() => Encoding.UTF8.GetString(Take(Count()));

    public static ContentException Damaged() => new("the content is damaged: it ends too early or holds impossible numbers");
}
