namespace Korvu.Server.Tests;

public sealed class CallJsonTests
{
    [Fact]
    public void Every_type_of_call_can_be_serialized() =>
        Assert.All(typeof(ICall<>).Assembly.GetTypes().Where(static type =>
            type.GetInterfaces().Any(static interfaceType =>
                interfaceType.IsGenericType && interfaceType.GetGenericTypeDefinition() == typeof(ICall<>))),
            static callType => Assert.NotNull(CallJson.Default.GetTypeInfo(callType)));
}
