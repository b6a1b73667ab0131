namespace Korvu.Game.Creatures.Assembly;

/// <summary>The root of a trait's objects. It contains all changes that the trait makes.</summary>
public sealed class KorvuTraitBuilderManager : Component
{
    public List<KorvuTraitBuilderBase?> allTraitElements = [];

    public void BuildTrait(KorvuBuilderController builder) =>
        ForEachElement(element => element.AssignController(builder));

    public void RemoveTrait()
    {
        ForEachElement(element => element.CleanUp());
        // The object is destroyed at the end of the frame and must not be visible or connected until then.
        Object.SetActive(false);
        Object.Destroy();
    }

    void ForEachElement(Action<KorvuTraitBuilderBase> act)
    {
        foreach (var element in allTraitElements)
        {
            if (element.IsAlive())
                act(element);
            else
                Log.Warning("KorvuTraitBuilder element missing: " + Object.Name);
        }
    }
}
