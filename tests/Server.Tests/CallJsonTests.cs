namespace Korvu.Server.Tests;

public sealed class CallJsonTests
{
    [Fact]
    public void Every_type_of_call_can_be_serialized() =>
        Assert.All(typeof(ICall<>).Assembly.GetTypes().Where(static type =>
            type.GetInterfaces()
                .Any(static kind => kind.IsGenericType && kind.GetGenericTypeDefinition() == typeof(ICall<>))),
            static call => Assert.NotNull(CallJson.Default.GetTypeInfo(call)));
}
