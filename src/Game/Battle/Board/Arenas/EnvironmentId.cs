namespace Korvu.Environment;

/// <summary>The arenas. These names are part of sound names such as <c>Music_Egypt</c>.</summary>
public enum EnvironmentId
{
    Dozid = 0, Island = 1, SnowyMountain = 2, Space = 3, Egypt = 4, Lightning = 5,
    TorviksBackyard = 6, DozidGarden = 7
}
