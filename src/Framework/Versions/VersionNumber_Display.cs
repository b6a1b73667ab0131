using Korvu.Engine.Text;

/// <summary>
/// Shows developers the version of the source code. Currently unused: <c>VersionNumber</c> shows the version to
/// players.
/// </summary>
public sealed class VersionNumber_Display : Component
{
    protected override void Start()
    {
        if (Get<PlainText>() is { } label)
            label.Text =
                $"v{VersionNumber.Version_Major}.{VersionNumber.Version_Minor}{System.Environment.NewLine}"
                + VersionNumber.SSH_ID;
    }
}
