using Korvu.Game.Tutorial.Blackboards;

namespace Korvu.Game.Tutorial.Controllers;

/// <summary>
/// Torvik wakes up and asks for the player's name. The table for the first match is already visible behind him.
/// </summary>
public sealed class IntroInstructionController : FTUEInstructionController<GameplayBlackboard>;
