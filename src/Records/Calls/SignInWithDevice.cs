namespace Korvu.Records.Calls;

/// <summary>Signs in with the random id of a device. If no account has this id, one can be created.</summary>
public sealed record SignInWithDevice(string DeviceId, bool CreateAccount) : ICall<SignedIn>;
