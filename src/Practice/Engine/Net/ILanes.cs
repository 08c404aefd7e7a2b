namespace Mochuan.Practice.Engine.Net;

/// <summary>Numbers that the processor reckons with at once. The kernels are written once, and compiled for each width.</summary>
public interface ILanes<T> where T : unmanaged, ILanes<T>
{
    static abstract int Count { get; }

    static abstract T Of(float value);

    static abstract T Load(ref float from, int offset);

    void Store(ref float to, int offset);

    /// <summary>This times the factor, and the term added: one step where the processor has it.</summary>
    T TimesPlus(T factor, T term);

    T AtLeast(T least);

    static abstract T operator +(T left, T right);

    static abstract T operator -(T left, T right);
}
