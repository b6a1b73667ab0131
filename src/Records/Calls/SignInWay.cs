namespace Korvu.Records.Calls;

/// <summary>How a player can prove who he is.</summary>
public enum SignInWay { Device, Email, Google, Apple }
