using Korvu.Game.Tutorial.Blackboards;

namespace Korvu.Game.Tutorial.Controllers;

/// <summary>The first stage: Torvik, the Dojo Master, wakes up and asks for the player's name.</summary>
public sealed class IntroInstructionController : FTUEInstructionController<GameplayBlackboard>;
