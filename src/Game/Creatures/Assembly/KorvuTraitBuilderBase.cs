namespace Korvu.Game.Creatures.Assembly;

/// <summary>Something that a trait changes on the creature that wears it.</summary>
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
