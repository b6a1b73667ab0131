/*
 * Names the ways to sign in that a PlayerSession can list.
 */
namespace Korvu.Records.Calls;

public enum SignInWay { Device, Email, Google, Apple }
