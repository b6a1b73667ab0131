namespace Quorvell.Privacy;

/// <summary>
/// The player's answer to the question whether the game may collect data. It is <c>Unknown</c> until the player has
/// answered, and never <c>Restricted</c>.
/// </summary>
public enum ConsentState { Unknown = 0, Restricted = 1, Denied = 2, Authorized = 3 }
