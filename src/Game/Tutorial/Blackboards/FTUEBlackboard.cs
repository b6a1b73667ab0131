using Korvu.Game.Tutorial.Overlays;

namespace Korvu.Game.Tutorial.Blackboards;

/// <summary>What the steps of one stage of the tutorial work on.</summary>
public class FTUEBlackboard
{
    public FTUEOverlayService ftueOverlayService = null!;

    public virtual void AssembleBlackboardData() => ftueOverlayService = Service.Get<FTUEOverlayService>();

    /// <summary>Lets go of the game when the stage is given up.</summary>
    public virtual void Clear() { }
}

/// <summary>Idle: the first act needs no board.</summary>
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

/// <summary>The creation screen raises its events itself.</summary>
public sealed record KorvCreationEvents(KorvCreationBlackboard board);
