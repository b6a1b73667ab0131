namespace Korvu.Records.Calls;

/// <summary>Signs in with a device's random id, creating the account when asked to and none is known.</summary>
public sealed record SignInWithDevice(string DeviceId, bool CreateAccount) : ICall<SignedIn>;
