using Korvu.Game.Creatures.Assembly;
using Korvu.Game.Creatures.Modelling;
using Korvu.Game.Creatures.Motions;

namespace Korvu.Game.Creatures;

/// <summary>
/// Lets a creature act with its face: a mood takes the place of the trait's own features for as long as it lasts.
/// </summary>
public sealed class KorvuFace : Component
{
    public KorvuBuilderController builder = null!;

    /// <summary>The trait's eyes, and the mood that is drawn over them.</summary>
    public SkinnedMeshRenderer own = null!, drawn = null!;
    public Skeleton skeleton = null!;

    /// <summary>The bones of the trait's own features.</summary>
    public SceneObject eyes = null!, brows = null!, lips = null!;

    public Mood Mood
    {
        get;
        set
        {
            // Whoever has no face yet keeps none.
            if (own.Mesh is null)
                value = Mood.Own;
            if (field == value)
                return;
            field = value;
            var hasOwnEyes = value is Mood.Own or Mood.Shouting or Mood.Effort;
            Show(eyes, hasOwnEyes);
            Show(brows, value == Mood.Own);
            Show(lips, value == Mood.Own);
            drawn.Object.SetActive(value != Mood.Own);
            if (value == Mood.Own)
                return;
            drawn.Mesh = TraitMeshes.Mood(value, builder.currentKorvuAssigned?.eyes);
            drawn.Material = own.Material;
            // All moods follow the same bones.
            if (drawn.RootBone is null)
                drawn.Bind(skeleton);
        }
    }

    static void Show(SceneObject features, bool show) => features.LocalScale = new(show ? 1 : KorvuMotions.HiddenScale);
}
