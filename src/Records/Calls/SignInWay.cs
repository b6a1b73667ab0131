namespace Korvu.Records.Calls;

/// <summary>The ways to sign in.</summary>
public enum SignInWay { Device, Email, Google, Apple }
