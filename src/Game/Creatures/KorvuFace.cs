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

    public SkinnedMeshRenderer eyesRenderer = null!, moodRenderer = null!;
    public Skeleton skeleton = null!;

    /// <summary>The bones that hold the usual eyes, brows and mouth.</summary>
    public SceneObject eyes = null!, brows = null!, lips = null!;

    public Mood Mood
    {
        get;
        set
        {
            // A creature without a face cannot show a mood.
            if (eyesRenderer.Mesh is null)
                value = Mood.None;
            if (field == value)
                return;
            field = value;
            var keepsUsualEyes = value is Mood.None or Mood.Shouting or Mood.Effort;
            SetVisible(eyes, keepsUsualEyes);
            SetVisible(brows, value == Mood.None);
            SetVisible(lips, value == Mood.None);
            moodRenderer.Object.SetActive(value != Mood.None);
            if (value == Mood.None)
                return;
            moodRenderer.Mesh = TraitMeshes.GetMoodMesh(value, builder.currentKorvuAssigned?.eyes);
            moodRenderer.Material = eyesRenderer.Material;
            // The meshes of all moods use the same bones.
            if (moodRenderer.RootBone is null)
                moodRenderer.Bind(skeleton);
        }
    }

    static void SetVisible(SceneObject features, bool show) =>
        features.LocalScale = new(show ? 1 : KorvuMotions.HiddenScale);
}
