using Korvu.Game.Tutorial.Blackboards;

namespace Korvu.Game.Tutorial.Controllers;

/// <summary>The first stage of the tutorial, in which the player chooses a name.</summary>
public sealed class IntroInstructionController : FTUEInstructionController<GameplayBlackboard>;
