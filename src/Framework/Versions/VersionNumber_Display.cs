using Korvu.Engine.Text;

/// <summary>
/// Shows developers on a plain label which source a build was made from.
/// Idle: <c>VersionNumber</c> shows players the version.
/// </summary>
public sealed class VersionNumber_Display : Component
{
    protected override void Start()
    {
        if (Get<PlainText>() is { } label)
            label.Text =
                $"v{VersionNumber.Version_Major}.{VersionNumber.Version_Minor}{System.Environment.NewLine}{VersionNumber.SSH_ID}";
    }
}
