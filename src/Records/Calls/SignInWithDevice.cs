namespace Korvu.Records.Calls;

/// <summary>
/// Signs in to the account that is linked to a device. If there is none and CreateAccount is true, the server creates
/// one.
/// </summary>
public sealed record SignInWithDevice(string DeviceId, bool CreateAccount) : ICall<SignedIn>;
