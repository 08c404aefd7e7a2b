using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;
using Mochuan.Tests;
using Xunit.v3;

[assembly: Faults.FailTheTest]

namespace Mochuan.Tests;

/// <summary>What the program catches and survives (<see cref="World.Fault"/>) fails the test in which it happened.</summary>
static class Faults
{
    static readonly ConditionalWeakTable<object, OfTest> ByTest = [];

    /// <summary>Null on a thread that belongs to no test.</summary>
    static OfTest? Current => TestContext.Current.Test is { } test ? ByTest.GetOrCreateValue(test) : null;

    /// <summary>From here on faults that hold this text are allowed, and at least one must happen before the test ends.</summary>
    public static void Expect(string text) => Current!.Expected[text] = false;

    /// <summary>Throws if there were unexpected faults since the last check.</summary>
    public static void Check()
    {
        if (Current is not { Unexpected.IsEmpty: false } test)
            return;
        var faults = test.Unexpected.Distinct().ToList();
        test.Unexpected.Clear();
        Assert.Fail($"The program recorded a fault:\n{string.Join("\n\n", faults)}");
    }

    [ModuleInitializer]
    internal static void Listen()
    {
        World.Faulted += fault => Current?.Add(fault);
        Waiting.Stepping += Check;
    }

    [AttributeUsage(AttributeTargets.Assembly)]
    public sealed class FailTheTestAttribute : BeforeAfterTestAttribute
    {
        public override void After(MethodInfo methodUnderTest, IXunitTest test)
        {
            Check();
            foreach (var (text, hasHappened) in Current!.Expected)
                Assert.True(hasHappened, $"The expected fault did not happen: {text}");
        }
    }

    sealed class OfTest
    {
        /// <summary>Each text, and whether a fault has held it.</summary>
        public ConcurrentDictionary<string, bool> Expected { get; } = new();

        public ConcurrentQueue<string> Unexpected { get; } = new();

        public void Add(string fault)
        {
            var texts = Expected.Keys.Where(fault.Contains).ToList();
            texts.ForEach(text => Expected[text] = true);
            if (texts.Count == 0)
                Unexpected.Enqueue(fault);
        }
    }
}
