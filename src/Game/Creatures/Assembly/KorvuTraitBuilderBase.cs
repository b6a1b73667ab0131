namespace Korvu.Game.Creatures.Assembly;

/// <summary>One change that a trait makes to a Korvu.</summary>
public abstract class KorvuTraitBuilderBase : Component
{
    public KorvuBuilderController builderController = null!;

    public void AssignController(KorvuBuilderController builder)
    {
        builderController = builder;
        Setup();
    }

    public virtual void Setup() { }

    public virtual void CleanUp() { }
}
