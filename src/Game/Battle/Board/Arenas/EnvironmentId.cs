namespace Korvu.Environment;

/// <summary>The arenas. Their music and sounds are named after them, for example <c>Music_Egypt</c>.</summary>
public enum EnvironmentId
{
    Dozid = 0, Island = 1, SnowyMountain = 2, Space = 3, Egypt = 4, Lightning = 5,
    TorviksBackyard = 6, DozidGarden = 7
}
