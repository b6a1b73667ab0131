namespace Korvu.Server.Players;

/// <summary>What happens once in the life of an account, and where it left off.</summary>
public sealed class Milestones
{
    public bool TutorialChestGranted { get; set; }

    /// <summary>Finished quests that others wait for.</summary>
    public HashSet<int> QuestsOthersWaitFor { get; set; } = [];

    /// <summary>The online match in progress, until its result is in.</summary>
    public OnlineMatch? OnlineMatch { get; set; }
}
