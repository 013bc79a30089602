/// <summary>Something that is rebuilt from its stored part before use: the rules of an element kind.</summary>
public interface IInitable
{
    void Init(object[] parametres);
}
