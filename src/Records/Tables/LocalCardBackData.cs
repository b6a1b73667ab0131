/*
 * Links a card back's id to its text name and image name.
 */
namespace Korvu.Records.Tables;

public class LocalCardBackData
{
    public int id;
    public string loc_Name = "";
    public string ImageName = "";
}
