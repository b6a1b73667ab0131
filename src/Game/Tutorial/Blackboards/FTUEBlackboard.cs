using Korvu.Game.Tutorial.Overlays;

namespace Korvu.Game.Tutorial.Blackboards;

/// <summary>The data that all instructions of one tutorial stage share.</summary>
public class FTUEBlackboard
{
    public FTUEOverlayService ftueOverlayService = null!;

    public virtual void AssembleBlackboardData() => ftueOverlayService = Service.Get<FTUEOverlayService>();

    /// <summary>Overrides must stop listening to events of the game.</summary>
    public virtual void Clear() { }
}

/// <summary>Currently unused.</summary>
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

/// <summary>Has no events yet.</summary>
public sealed record KorvCreationEvents(KorvCreationBlackboard board);
