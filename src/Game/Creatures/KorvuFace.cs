using Korvu.Game.Creatures.Assembly;
using Korvu.Game.Creatures.Modelling;
using Korvu.Game.Creatures.Motions;

namespace Korvu.Game.Creatures;

/// <summary>
/// Shows moods on a creature's face. A mood replaces the creature's usual mouth and brows, and often its eyes as well.
/// </summary>
public sealed class KorvuFace : Component
{
    public KorvuBuilderController builder = null!;

    public SkinnedMeshRenderer traitEyes = null!, moodMesh = null!;
    public Skeleton skeleton = null!;

    /// <summary>The bones that hold the usual eyes, brows and mouth.</summary>
    public SceneObject eyes = null!, brows = null!, lips = null!;

    public Mood Mood
    {
        get;
        set
        {
            // A creature without a face cannot show a mood.
            if (traitEyes.Mesh is null)
                value = Mood.None;
            if (field == value)
                return;
            field = value;
            var keepsTraitEyes = value is Mood.None or Mood.Shouting or Mood.Effort;
            SetVisible(eyes, keepsTraitEyes);
            SetVisible(brows, value == Mood.None);
            SetVisible(lips, value == Mood.None);
            moodMesh.Object.SetActive(value != Mood.None);
            if (value == Mood.None)
                return;
            moodMesh.Mesh = TraitMeshes.Mood(value, builder.currentKorvuAssigned?.eyes);
            moodMesh.Material = traitEyes.Material;
            // The meshes of all moods use the same bones.
            if (moodMesh.RootBone is null)
                moodMesh.Bind(skeleton);
        }
    }

    static void SetVisible(SceneObject features, bool show) =>
        features.LocalScale = new(show ? 1 : KorvuMotions.HiddenScale);
}
