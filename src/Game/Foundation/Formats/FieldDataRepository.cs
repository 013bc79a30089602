using System;

/// <summary>The saved state of one object: its type and its fields. Saves store the names of this type and its fields, in this order.</summary>
[Serializable]
public class FieldDataRepository
{
    public Type ObjectType;
    public FieldData[] Fields;

    public FieldDataRepository() { }

    public FieldDataRepository(FieldData[] fields, Type objectType)
    {
        Fields = fields;
        ObjectType = objectType;
    }
}
