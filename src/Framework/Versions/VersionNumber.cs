/*
 * Writes the game's version with a leading "v", such as "v1.2.5", on the object's TextMesh at
 * creation, and throws if there is none.
 */
using Korvu.Engine.Text;

namespace Quorvell;

/// <summary>Shows the game's version on a label.</summary>
public sealed class VersionNumber : Component
{
    protected override void OnCreate()
    {
        var label = Get<TextMesh>()
            ?? throw new InvalidOperationException($"Could not find Text component attached to '{Object.Name}'");
        label.Text = "v" + CurrentBundleVersion.Version;
    }
}
