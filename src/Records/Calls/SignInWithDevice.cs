namespace Korvu.Records.Calls;

/// <param name="CreateAccount">Whether the server creates an account if the device has none.</param>
public sealed record SignInWithDevice(string DeviceId, bool CreateAccount) : ICall<PlayerSession>;
