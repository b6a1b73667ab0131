/*
 * Uses reflection to find the types in the assembly of ICall<> that implement that interface, and
 * checks that CallJson has JSON metadata for each, so a call type left unregistered fails here.
 */
namespace Korvu.Server.Tests;

public sealed class CallJsonTests
{
    [Fact]
    public void Every_type_of_call_can_be_serialized()
    {
        var callTypes = typeof(ICall<>).Assembly.GetTypes().Where(static type =>
            type.GetInterfaces().Any(static interfaceType =>
                interfaceType.IsGenericType && interfaceType.GetGenericTypeDefinition() == typeof(ICall<>)));
        Assert.All(callTypes, static callType => Assert.NotNull(CallJson.Default.GetTypeInfo(callType)));
    }
}
