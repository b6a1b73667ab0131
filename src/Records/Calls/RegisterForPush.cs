/*
 * Passes a device token to the server; success brings no result.
 */
namespace Korvu.Records.Calls;

public sealed record RegisterForPush(string DeviceToken) : ICall<EmptyReply>;
