namespace Korvu.Game.Creatures.Assembly;

/// <summary>Adds one trait, such as a hat, to a Korvu and removes it again.</summary>
public sealed class KorvuTraitBuilderManager : Component
{
    public List<KorvuTraitBuilderBase?> allTraitElements = [];

    public void BuildTrait(KorvuBuilderController builder) =>
        ForEachElement(element => element.AssignController(builder));

    public void RemoveTrait()
    {
        ForEachElement(element => element.CleanUp());
        // The trait must disappear at once, but Destroy only takes effect at the end of the frame.
        Object.SetActive(false);
        Object.Destroy();
    }

    void ForEachElement(Action<KorvuTraitBuilderBase> action)
    {
        foreach (var element in allTraitElements)
        {
            if (element.IsAlive())
                action(element);
            else
                Log.Warning("KorvuTraitBuilder element missing: " + Object.Name);
        }
    }
}
