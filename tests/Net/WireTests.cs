using System.Reflection;
using Mochuan.Practice.Gateway;
using ProtoBuf;

namespace Mochuan.Tests.Net;

public class WireTests
{
    /// <summary>
    /// Every generic method or class that hands a message on to the codec demands an <see cref="IExtensible"/>, so the
    /// messages that are sent or read are those that the compiled code puts in such a place.
    /// </summary>
    [Fact]
    public void Every_message_that_is_sent_or_read_has_its_line_in_Wire()
    {
        var used = new[] { typeof(NetMessage), typeof(ChannelMgr), typeof(FeatureTable), typeof(Session) }
            .SelectMany(type => Instantiations(type.Module))
            .SelectMany(MessagesOf)
            .Distinct().OrderBy(type => type.FullName).ToList();

        Assert.Contains(typeof(Common.QGWHead), used);
        var missing = used.Where(type => !Wire.Instance.CanSerializeContractType(type)).ToList();
        Assert.Empty(missing);
    }

    static IEnumerable<Type> MessagesOf(MemberInfo member) => member switch
    {
        MethodInfo method => Messages(method.GetGenericMethodDefinition().GetGenericArguments(), method.GetGenericArguments()),
        Type { IsConstructedGenericType: true } type => Messages(type.GetGenericTypeDefinition().GetGenericArguments(), type.GetGenericArguments()),
        _ => [],
    };

    static IEnumerable<Type> Messages(Type[] parameters, Type[] arguments) => parameters.Zip(arguments)
        .Where(pair => pair.First.GetGenericParameterConstraints().Contains(typeof(IExtensible)) && !pair.Second.IsGenericParameter)
        .Select(pair => pair.Second);

    /// <summary>The generic methods and classes with the types that the module's code gives them.</summary>
    static IEnumerable<MemberInfo> Instantiations(Module module)
    {
        const int methodSpecs = 0x2B000000, typeSpecs = 0x1B000000;
        foreach (var table in new[] { methodSpecs, typeSpecs })
        {
            for (var row = 1; ; row++)
            {
                MemberInfo? member = null;
                try
                {
                    member = module.ResolveMember(table + row);
                }
                catch (ArgumentOutOfRangeException)
                {
                    break;
                }
                catch (Exception error) when (error is BadImageFormatException or ArgumentException)
                {
                    // Inside generic code, where the type is not known yet; whoever calls it is in the table too.
                }
                if (member is not null)
                    yield return member;
            }
        }
    }
}
