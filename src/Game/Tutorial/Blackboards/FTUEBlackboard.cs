using Korvu.Game.Tutorial.Overlays;

namespace Korvu.Game.Tutorial.Blackboards;

/// <summary>The data that the steps of one stage share.</summary>
public class FTUEBlackboard
{
    public FTUEOverlayService ftueOverlayService = null!;

    public virtual void AssembleBlackboardData() => ftueOverlayService = Service.Get<FTUEOverlayService>();

    /// <summary>Removes all connections to the game when the stage is cancelled.</summary>
    public virtual void Clear() { }
}

/// <summary>Currently unused: the first stage needs no shared data.</summary>
public sealed class IntroBlackboard : FTUEBlackboard;

public sealed class MainMenuBlackboard : FTUEBlackboard;

public sealed class KorvCreationBlackboard : FTUEBlackboard
{
    public KorvCreationEvents events = null!;

    public override void AssembleBlackboardData()
    {
        base.AssembleBlackboardData();
        events = new KorvCreationEvents(this);
    }
}

/// <summary>Currently unused, because the creation screen raises its events itself.</summary>
public sealed record KorvCreationEvents(KorvCreationBlackboard board);
