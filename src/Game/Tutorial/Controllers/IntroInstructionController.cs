using Korvu.Game.Tutorial.Blackboards;

namespace Korvu.Game.Tutorial.Controllers;

/// <summary>Somebody wakes up, and asks the player's name. The table of the first match stands ready behind him.</summary>
public sealed class IntroInstructionController : FTUEInstructionController<GameplayBlackboard>;
