using Korvu.Engine.Text;

namespace Quorvell;

/// <summary>Shows the version of the game on the label of its object.</summary>
public sealed class VersionNumber : Component
{
    protected override void OnCreate()
    {
        var label = Get<TextMesh>()
            ?? throw new InvalidOperationException($"Could not find Text component attached to '{Object.Name}'");
        label.Text = "v" + CurrentBundleVersion.Version;
    }
}
