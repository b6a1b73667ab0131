/*
 * PlayerStore.ReadAsync throws this when no player has the requested id.
 */
namespace Korvu.Server.Players;

public sealed class UnknownPlayerException() : Exception("There is no such player.");
